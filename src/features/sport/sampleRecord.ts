/** The record that the backend keeps for trying out the shared page. */
export const sampleRecordId = '1768204937516482562'
