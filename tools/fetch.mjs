// node tools/fetch.mjs ASSETS EMOJI.json SHEET.svg...
// Fetches the font, and the emoji that the sheets use: npm brings them with 100 MB that nobody sees.
import { spawnSync } from 'node:child_process'
import { cpSync, existsSync, mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'

const [assets, emoji, ...sheets] = process.argv.slice(2)
const lock = 'tools/package-lock.json', licence = assets + '/licences/fredoka.txt'
const used = sheets.flatMap(sheet =>
    [...readFileSync(sheet, 'utf8').matchAll(/href=["']emoji:([^"']+)/g)].map(found => found[1]))

const fetched = [emoji, licence].every(file => existsSync(file) && statSync(file).mtimeMs > statSync(lock).mtimeMs)
if (fetched) {
    const { asked } = JSON.parse(readFileSync(emoji))
    if (used.every(name => asked.includes(name))) process.exit()
}

const npm = dirname(emoji) + '/npm'
mkdirSync(npm, { recursive: true })
cpSync('tools/package.json', npm + '/package.json')
cpSync(lock, npm + '/package-lock.json')
const { status, stderr } = spawnSync('npm', ['ci', '--prefix', npm, '--prefer-offline', '--loglevel=error', '--no-audit', '--no-fund',
    '--fetch-retries=1', '--fetch-retry-mintimeout=1000'], { encoding: 'utf8' })
if (status !== 0) {
    const said = (stderr ?? 'npm does not start').trim().replace(/^npm (error|ERR!) ?/gm, '')
    console.error('The emoji and the font could not be fetched: ' + (said.match(/.* reason: .*/)?.[0] ?? said))
    process.exit(1)
}

const font = npm + '/node_modules/@fontsource/fredoka'
for (const weight of [500, 600, 700]) {
    cpSync(`${font}/files/fredoka-latin-${weight}-normal.woff`, `${assets}/fonts/fredoka-${weight}.woff`)
}
cpSync(font + '/LICENSE', licence)

const { icons, aliases } = JSON.parse(readFileSync(npm + '/node_modules/@iconify-json/fluent-emoji/icons.json'))
const shown = new Set([...used, ...used.map(name => aliases[name]?.parent)])
const pick = all => Object.fromEntries(Object.entries(all).filter(([name]) => shown.has(name)))
writeFileSync(emoji, JSON.stringify({ asked: used, icons: pick(icons), aliases: pick(aliases) }))
rmSync(npm, { recursive: true })
