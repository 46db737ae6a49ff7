/*
 * Encodes text as UTF-8 before hashing it, so that Chinese characters give a well-defined digest.
 */
import { md5, sha1 } from '@noble/hashes/legacy.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/** Digests in lower-case hexadecimal, as the service compares them. */
export const sha1Hex = (text: string): string => bytesToHex(sha1(utf8ToBytes(text)))
/**
 * Bytes are hashed as they are, without being taken for text.
 */
export const sha256Hex = (content: string | Uint8Array): string =>
  bytesToHex(sha256(typeof content === 'string' ? utf8ToBytes(content) : content))
export const md5Hex = (text: string): string => bytesToHex(md5(utf8ToBytes(text)))
