import { basename } from 'node:path'
import ts from 'typescript'
import type { EndpointInfo } from '../../src/api/endpoint'
import { keyOf } from '../answer'
import type { Input, Shape } from './shape'

const simple: [ts.TypeFlags, Shape][] = [
  [ts.TypeFlags.Any | ts.TypeFlags.Unknown, { is: 'anything' }],
  [ts.TypeFlags.Undefined | ts.TypeFlags.Void | ts.TypeFlags.Never, { is: 'missing' }],
  [ts.TypeFlags.Null, { is: 'null' }],
  [ts.TypeFlags.Boolean, { is: 'boolean' }],
  [ts.TypeFlags.StringLike, { is: 'string' }],
  [ts.TypeFlags.NumberLike, { is: 'number' }],
]

const either = (of: Shape[]): Shape => (of.length === 1 ? of[0] : { is: 'either', of })

function shapeOf(checker: ts.TypeChecker, type: ts.Type, around: ts.Type[] = []): Shape {
  // A type that holds itself is checked down to where it does.
  if (around.includes(type)) return { is: 'anything' }
  const inner = (part: ts.Type) => shapeOf(checker, part, [...around, type])

  if (type.isStringLiteral() || type.isNumberLiteral()) return { is: 'exactly', value: type.value }
  if (type.flags & ts.TypeFlags.BooleanLiteral)
    return { is: 'exactly', value: checker.typeToString(type) === 'true' }
  const known = simple.find(([flags]) => type.flags & flags)
  if (known) return known[1]
  if (type.isUnion()) return either(type.types.map(inner))
  if (checker.isArrayType(type) || checker.isTupleType(type))
    return { is: 'list', of: either(checker.getTypeArguments(type as ts.TypeReference).map(inner)) }

  const fields = type
    .getProperties()
    .map((field) => [field.name, inner(checker.getTypeOfSymbol(field))])
  const others = type.getStringIndexType()
  return { is: 'object', fields: Object.fromEntries(fields), others: others && inner(others) }
}

/** Asks the compiler what each endpoint in these modules of the catalogue takes. */
export async function deriveInputs(files: string[]) {
  const program = ts.createProgram(files, {
    strict: true,
    lib: ['lib.es5.d.ts'],
    types: [],
    module: ts.ModuleKind.ESNext,
    moduleResolution: ts.ModuleResolutionKind.Bundler,
  })
  const checker = program.getTypeChecker()
  const fieldOf = (type: ts.Type, name: string) => checker.getTypeOfSymbol(type.getProperty(name)!)

  const inputs: Record<string, Input[]> = {}
  for (const file of files) {
    const values = (await import(/* @vite-ignore */ `../../src/api/${basename(file)}`)) as Record<
      string,
      EndpointInfo
    >
    const module = checker.getSymbolAtLocation(program.getSourceFile(file)!)!
    for (const exported of checker.getExportsOfModule(module)) {
      const type = checker.getTypeOfSymbol(exported)
      if (!type.getProperty('contract')) continue
      const contract = fieldOf(type, 'contract').getNonNullableType()
      const { method, path } = values[exported.name]
      ;(inputs[keyOf(method, path)] ??= []).push({
        query: shapeOf(checker, fieldOf(contract, 'query')),
        body: shapeOf(checker, fieldOf(contract, 'body')),
      })
    }
  }
  return inputs
}
