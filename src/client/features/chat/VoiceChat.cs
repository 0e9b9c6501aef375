/*
 * Turns microphone samples into a compact byte array for sending, and such an array back into
 * sound. To record, call Start, then StopAndCompress while the buffer still holds the samples,
 * then StopRecoding, which drops the buffer and stops the microphone. To listen, give the received
 * bytes to Decompress and its result to Play; Stop ends the sound and destroys the clip. Recording
 * and playback both switch the sound manager's voice mode on, and StopRecoding or Stop switches it
 * off.
 */
using System.IO.Compression;
using Engine;

/// <summary>
/// Records and plays voice messages. A sample travels as two bytes, a signed decimal exponent and two digits, and the whole
/// as one gzip stream.
/// </summary>
public sealed class VoiceChat : Singleton<VoiceChat>
{
    /// <summary>Samples a second.</summary>
    public const int FREQUENCY = 4000;

    /// <summary>In bytes; it just fits into one message.</summary>
    public const int MAX_COMPRESSION_LENGTH = 130048;
    public const int LongestSeconds = 20;
    public const int MaxRawLength = 2 * FREQUENCY * LongestSeconds;

    private const int LeastSamples = FREQUENCY / 2;
    /// <summary>
    /// Five steps reach down to 0.0001; a quieter sample stays two zero bytes and decodes as
    /// silence.
    /// </summary>
    private const int HighestExponent = 5;

    private float[] m_recording = [];
    private SoundClip? m_audioClip;

    public bool IsStarted { get; private set; }

    private static int Recorded => Microphone.Current?.Position ?? 0;
    private static SoundSource? Output => SoundManager.instance.Exists() ? SoundManager.instance.GetAudioSource(SoundManager.OutputType.VoiceChat) : null;

    public static byte[] ToByteArray8bit(ReadOnlySpan<float> samples)
    {
        var packed = new byte[samples.Length * 2];
        for (var i = 0; i < samples.Length; i++)
        {
            var (sample, scale) = (Math.Clamp(samples[i], -1, 1), 10);
            for (var exponent = 1; exponent <= HighestExponent; exponent++, scale *= 10)
            {
                // Goes on until the scaled sample has two digits before the point. 0.5 gives 5,
                // then 50, and is stored as exponent 2 and digits 50; -0.05 gives -50 at the third
                // step and is stored as -3 and 50. The exponent carries the sign, since the digits
                // are kept without it.
                if (sample * scale is not ((< -10 or >= 10) and var digits))
                    continue;

                (packed[2 * i], packed[2 * i + 1]) = ((byte)(digits > 0 ? exponent : -exponent), (byte)MathF.Abs(digits));
                break;
            }
        }
        return packed;
    }

    /// <summary>Whatever the bytes are, no sample is louder than 1.</summary>
    public static float[] ToFloatArray8bit(ReadOnlySpan<byte> bytes)
    {
        var samples = new float[bytes.Length / 2];
        for (var i = 0; i < samples.Length; i++)
        {
            int exponent = (sbyte)bytes[2 * i];
            // Reverses the packing: exponent 2 and digits 50 give 0.01 * 50 = 0.5. Foreign bytes
            // could claim 255 at exponent 0, hence the cap.
            var size = Math.Min(MathF.Pow(0.1f, Math.Abs(exponent)) * bytes[2 * i + 1], 1);
            samples[i] = exponent < 0 ? -size : size;
        }
        return samples;
    }

    public static byte[] Compress(byte[] raw)
    {
        using var compressed = new MemoryStream();
        // Must be closed before ToArray, because gzip writes its last bytes on disposal.
        using (var gzip = new GZipStream(compressed, CompressionLevel.Fastest))
            gzip.Write(raw);
        return compressed.ToArray();
    }

    /// <summary>Both values come from another player: what is too long is cut, and what is damaged is silence.</summary>
    public static float[] Decompress(byte[] compData, uint rawLength)
    {
        var raw = new byte[Math.Min(rawLength, MaxRawLength)];
        try
        {
            using var gzip = new GZipStream(new MemoryStream(compData), CompressionMode.Decompress);
            // Repeats short reads until the buffer is full. A stream that ends early leaves the
            // rest zero, which is silence, and what lies beyond the buffer is ignored.
            gzip.ReadAtLeast(raw, raw.Length, throwOnEndOfStream: false);
        }
        catch (Exception damage) when (damage is InvalidDataException or IOException)
        {
            Debug.ULogWarning("A voice message is damaged: {0}", damage.Message);
        }
        return ToFloatArray8bit(raw);
    }

    public E_CHAT_ERROR_CODE Start()
    {
        m_recording = new float[FREQUENCY * LongestSeconds];
        // A microphone that is missing and one that does not start both end here, hence the
        // comparison with true.
        if (Microphone.Current?.Start(m_recording, FREQUENCY) != true)
            return E_CHAT_ERROR_CODE.NO_MIC_PERMISSION;

        SetVoiceMode(true);
        IsStarted = true;
        return E_CHAT_ERROR_CODE.NONE;
    }

    public bool CanRecording() => Recorded > 0;

    public E_CHAT_ERROR_CODE StopAndCompress(out byte[] compData, out uint rawLength)
    {
        (compData, rawLength) = ([], 0);
        // Read once, since recording may still be running and the checks and the slice must use
        // the same count.
        var count = Recorded;
        if (count < LeastSamples)
            return E_CHAT_ERROR_CODE.SHORT_RECODING_DATA;
        if (count > m_recording.Length)
            return E_CHAT_ERROR_CODE.FAILED_GET_RECODING_DATA;

        var raw = ToByteArray8bit(m_recording.AsSpan(0, count));
        (compData, rawLength) = (Compress(raw), (uint)raw.Length);
        // The out values are filled even when the stream is too long, so the caller has to go by
        // the code.
        return compData.Length > MAX_COMPRESSION_LENGTH ? E_CHAT_ERROR_CODE.OVER_MAX_LENGTH_COMPRESSION_DATA : E_CHAT_ERROR_CODE.NONE;
    }

    public void StopRecoding()
    {
        (IsStarted, m_recording) = (false, []);
        SetVoiceMode(false);
        Microphone.Current?.Stop();
    }

    public bool Play(float[]? samples)
    {
        if (samples is null or [] || Output is var output && !output.Exists())
            return false;

        output.Clip = m_audioClip = new SoundClip("Voice message", samples, FREQUENCY);
        output.Play();
        SetVoiceMode(true);
        return true;
    }

    public bool IsPlaying() => Output is var output && output.Exists() && output.IsPlaying;

    /// <summary>
    /// Needed even after a clip has run out by itself, since nothing in Play or IsPlaying switches
    /// the voice mode off again.
    /// </summary>
    public void Stop()
    {
        SetVoiceMode(false);
        if (Output is var output && output.Exists())
            output.Stop();
        if (m_audioClip.Exists())
            m_audioClip.Destroy();
    }

    /// <summary>Turns the other sounds down.</summary>
    private static void SetVoiceMode(bool isOn)
    {
        if (SoundManager.instance is var sounds && !sounds.Exists())
            return;

        if (isOn)
            sounds.StartMode(SoundManager.SnapshotType.VoiceChat, 1, SoundManager.ApplyType.Change);
        else
            sounds.EndMode(SoundManager.SnapshotType.VoiceChat, SoundManager.ApplyType.Change);
    }
}
