using System.Security.Cryptography;

namespace BNLib;

/// <summary>A repeating XOR with 16 key bytes for each direction.</summary>
public class XorEncryption : IEncryption
{
    protected const int KEY_LEN = 16;

    private readonly byte[] _sendKey = RandomNumberGenerator.GetBytes(KEY_LEN);
    private readonly byte[] _recvKey = RandomNumberGenerator.GetBytes(KEY_LEN);
    private int _sendKeyCursor;
    private int _recvKeyCursor;

    protected virtual EncryptionType Type => EncryptionType.Simple_XOR;

    public virtual IEncryption CreateNewEncryption() => new XorEncryption();

    public void MakeKeyPassport(out EncryptionType cipher, out byte[] data)
    {
        cipher = Type;
        data = [.. _sendKey, .. _recvKey];
    }

    public void SetPassport(byte[] data)
    {
        data.AsSpan(0, KEY_LEN).CopyTo(_sendKey);
        data.AsSpan(KEY_LEN, KEY_LEN).CopyTo(_recvKey);
    }

    public void Encrypt(byte[] buffer, int startPos, int bufferLen)
    {
        if (bufferLen > 0)
            _sendKeyCursor = Apply(_sendKey, _sendKeyCursor, buffer.AsSpan(startPos, bufferLen));
    }

    public void Decrypt(byte[] buffer, int startPos, int bufferLen)
    {
        if (bufferLen > 0)
            _recvKeyCursor = Apply(_recvKey, _recvKeyCursor, buffer.AsSpan(startPos, bufferLen));
    }

    /// <summary>Runs the key over the bytes and returns where in the key the next ones go on.</summary>
    protected virtual int Apply(byte[] key, int cursor, Span<byte> bytes)
    {
        foreach (ref var value in bytes)
        {
            value ^= key[cursor];
            cursor = (cursor + 1) % KEY_LEN;
        }
        return cursor;
    }
}

/// <summary>
/// A XOR whose key changes with the traffic. The change depends on the plain and the enciphered byte together, so both
/// ends make the same one.
/// </summary>
public sealed class NewXorEncryption : XorEncryption
{
    protected override EncryptionType Type => EncryptionType.NoSimple_XOR;

    public override IEncryption CreateNewEncryption() => new NewXorEncryption();

    protected override int Apply(byte[] key, int cursor, Span<byte> bytes)
    {
        foreach (ref var value in bytes)
        {
            var before = value;
            var k = key[cursor];
            value ^= k;
            key[cursor] = (byte)((before + value + k) ^ k);
            cursor = (cursor + 1) % KEY_LEN;
        }
        return cursor;
    }
}
