package expo.modules.devicekey

import android.os.Build
import android.security.keystore.KeyGenParameterSpec
import android.security.keystore.KeyInfo
import android.security.keystore.KeyProperties
import android.util.Base64
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.security.KeyFactory
import java.security.KeyPair
import java.security.KeyPairGenerator
import java.security.KeyStore
import java.security.PrivateKey
import java.security.ProviderException
import java.security.Signature
import java.security.spec.ECGenParameterSpec

private const val ANDROID_KEYSTORE = "AndroidKeyStore"
private const val PROBE = "device-key-probe"

/** ECDSA key pairs on P-256 that never leave the phone's key store. */
class DeviceKeyModule : Module() {
  private val keyStore by lazy { KeyStore.getInstance(ANDROID_KEYSTORE).apply { load(null) } }

  override fun definition() = ModuleDefinition {
    Name("DeviceKey")

    // Key hardware can take seconds, and the modules' own thread serves the secure store too.
    val background = appContext.backgroundCoroutineScope

    AsyncFunction("keyExists") { alias: String -> keyStore.containsAlias(alias) }

    // The system tells of a key that exists whether it lies in secure hardware, so one is made.
    AsyncFunction("isSecureElementAvailable") {
      try {
        isInSecureHardware(generate(PROBE, inStrongBox = false).private)
      } finally {
        keyStore.deleteEntry(PROBE)
      }
    }.runOnQueue(background)

    AsyncFunction("generateKeyPair") { alias: String ->
      val pair = generateInSafestPlace(alias)
      mapOf(
        "publicKey" to encode(pair.public.encoded),
        "keyAlias" to alias,
        "isHardwareBacked" to isInSecureHardware(pair.private)
      )
    }.runOnQueue(background)

    AsyncFunction("sign") { text: String, alias: String ->
      val privateKey = checkNotNull(keyStore.getKey(alias, null)) { "There is no device key" }
      val signature = Signature.getInstance("SHA256withECDSA").run {
        initSign(privateKey as PrivateKey)
        update(text.toByteArray())
        sign()
      }
      mapOf("signature" to encode(signature))
    }.runOnQueue(background)

    AsyncFunction("deleteKey") { alias: String ->
      keyStore.deleteEntry(alias)
      true
    }
  }

  /** Some phones have a chip for keys alone; on the others the processor's secure part serves. */
  private fun generateInSafestPlace(alias: String): KeyPair {
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) {
      try {
        return generate(alias, inStrongBox = true)
      } catch (unavailable: ProviderException) {
        // This phone has no such chip, or it is out of order.
      }
    }
    return generate(alias, inStrongBox = false)
  }

  private fun generate(alias: String, inStrongBox: Boolean): KeyPair {
    val spec = KeyGenParameterSpec.Builder(alias, KeyProperties.PURPOSE_SIGN)
      .setAlgorithmParameterSpec(ECGenParameterSpec("secp256r1"))
      .setDigests(KeyProperties.DIGEST_SHA256)
    if (inStrongBox && Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) {
      spec.setIsStrongBoxBacked(true)
    }
    return KeyPairGenerator.getInstance(KeyProperties.KEY_ALGORITHM_EC, ANDROID_KEYSTORE).run {
      initialize(spec.build())
      generateKeyPair()
    }
  }

  // Newer systems say more exactly where a key lies; this answer they all give.
  @Suppress("DEPRECATION")
  private fun isInSecureHardware(key: PrivateKey): Boolean =
    KeyFactory.getInstance(key.algorithm, ANDROID_KEYSTORE)
      .getKeySpec(key, KeyInfo::class.java)
      .isInsideSecureHardware

  private fun encode(bytes: ByteArray) = Base64.encodeToString(bytes, Base64.NO_WRAP)
}
