// It is told what to do from outside.
