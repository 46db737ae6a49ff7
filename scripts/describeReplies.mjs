import { readFileSync, writeFileSync } from 'node:fs'
import ts from 'typescript'

// Writes down what src/service/remote/replies.ts needs of the contracts: the kinds of the values in each path's reply, what
// of it confirms a write, and what a write changes. Without --write it only checks that what is written down is still true.
const index = 'contracts/index.ts'
const { options } = ts.getParsedCommandLineOfConfigFile('tsconfig.json', { types: [] }, ts.sys)
const program = ts.createProgram([index], options)
const checker = program.getTypeChecker()

const kindsOf = (type) => (type.isUnion() ? type.types : [type])
const typeOf = (record, name) => record.getProperty(name) && checker.getTypeOfSymbol(record.getProperty(name))
const admits = (type, value) => checker.isTypeAssignableTo(value, type)
const isRecord = (type) => type.flags & (ts.TypeFlags.Object | ts.TypeFlags.Intersection) && !checker.isTupleType(type)

const { String: AnyText, StringLike, NumberLike, BooleanLike } = ts.TypeFlags

/** The `Shape` of what is neither list nor record; nothing for words of a fixed set. */
function plainShape(kinds) {
  const has = (flag) => kinds.some((kind) => kind.flags & flag)
  const isOther = has(NumberLike) || has(BooleanLike)
  if (has(AnyText) || kinds.some(({ value }) => value === '')) return isOther ? 'any' : ''
  if (has(StringLike) || (has(NumberLike) && has(BooleanLike))) return undefined
  return has(NumberLike) ? 0 : has(BooleanLike) ? false : undefined
}

/** The `Shape` of a value that has one of the types; nothing where it can stay as it comes. */
function shapeOf(types) {
  const kinds = types.flatMap(kindsOf)
  const named = (name) => kinds.some(({ aliasSymbol }) => aliasSymbol?.name === name)
  if (named('Day')) return 'day'
  if (named('Count')) return 'count'
  const lists = kinds.filter((kind) => checker.isArrayType(kind))
  const records = kinds.filter((kind) => isRecord(kind) && !lists.includes(kind))
  // A file goes back with the texts that it came with; of its addresses only this one is sure.
  if (records.some(({ symbol }) => symbol?.name === 'MediaItem')) {
    return { 'isDisabled|null': false, 'isTranscoding|null': false, mediaType: 0, url: '' }
  }
  const fields = fieldsOf(records)
  if (fields.length) return Object.fromEntries(fields)
  const plain = plainShape(kinds)
  if (plain !== undefined || !lists.length) return plain
  const row = shapeOf(lists.map((list) => list.getNumberIndexType()))
  return row === undefined ? [] : [row]
}

function fieldsOf(records) {
  const names = new Set(records.flatMap((record) => record.getProperties().map(({ name }) => name)))
  const others = records.flatMap((record) => record.getStringIndexType() ?? [])
  if (others.length) return [['*', shapeOf(others)]]
  return [...names].sort().flatMap((name) => {
    const types = records.map((record) => typeOf(record, name) ?? checker.getUndefinedType())
    const shape = shapeOf(types)
    if (shape === undefined) return []
    if (types.some((type) => admits(type, checker.getNullType())))
      return shape === 'any' ? [] : [[`${name}|null`, shape]]
    return [[types.some((type) => admits(type, checker.getUndefinedType())) ? `${name}?` : name, shape]]
  })
}

const exported = checker.getExportsOfModule(checker.getSymbolAtLocation(program.getSourceFile(index)))
const paths = checker.getDeclaredTypeOfSymbol(exported.find(({ name }) => name === 'Paths'))
/** The type that a contract carries in one of its fields. */
const carried = (contract, field) => checker.getTypeArguments(typeOf(contract, field).getNonNullableType())

/** What the contract is written with in its first brackets: `sets<Reply>(['classes'])({ … })`. */
function changesOf({ name, valueDeclaration }) {
  const list = valueDeclaration.initializer.expression.arguments[0]
  if (!list) return []
  if (!ts.isArrayLiteralExpression(list)) throw new Error(`the contract of ${name} has to list itself what it changes`)
  return list.elements.map(({ text }) => text)
}

const [shapes, confirmations, changes] = [[], [], []]
for (const path of paths.getProperties()) {
  const { name } = path
  const contract = typeOf(paths, name)
  const reply = carried(contract, 'reply')
  const shape = shapeOf(reply)
  const mark = admits(reply[0], checker.getNullType()) ? '|null' : ''
  if (shape !== undefined) shapes.push(`"${name}${mark}": ${JSON.stringify(shape)}`)
  if (typeOf(contract, 'kind').value === 'read') continue
  const changed = changesOf(path)
  if (changed.length) changes.push(`"${name}": ${JSON.stringify(changed)}`)
  const [{ value: confirmedBy }] = carried(contract, 'confirmedBy')
  if (confirmedBy === 'result') continue
  if (!confirmedBy) throw new Error(`the contract of ${name} names nothing that confirms the write`)
  confirmations.push(`"${name}": "${confirmedBy}"`)
}

for (const [file, lines] of Object.entries({ replyShapes: shapes, confirmations, changes })) {
  const target = `src/service/remote/${file}.json`
  const described = `{\n${lines.sort().join(',\n')}\n}\n`
  if (process.argv.includes('--write')) writeFileSync(target, described)
  else if (readFileSync(target, 'utf8') !== described) {
    console.error(`${target} doesn't agree with the contracts. Run \`npm run fix\`, and commit it with them.`)
    process.exitCode = 1
  }
}
