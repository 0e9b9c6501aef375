namespace BNLib;

/// <summary>The cipher of one connection. It runs over the byte streams, without regard to where frames begin and end.</summary>
public interface IEncryption
{
    IEncryption CreateNewEncryption();

    /// <summary>What the accepting side announces in its passport.</summary>
    void MakeKeyPassport(out EncryptionType cipher, out byte[] data);

    void SetPassport(byte[] data);

    /// <summary>Enciphers in place what the accepting side sends.</summary>
    void Encrypt(byte[] buffer, int startPos, int bufferLen);

    /// <summary>Deciphers in place what the accepting side receives.</summary>
    void Decrypt(byte[] buffer, int startPos, int bufferLen);
}

public enum EncryptionType : byte
{
    Invalid = 0,
    Simple_XOR = 1,
    NoSimple_XOR = 2,
}
