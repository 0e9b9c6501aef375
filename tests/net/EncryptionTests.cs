/*
 * Checks the two XOR ciphers, first as the two ends of a connection and then alone against known
 * bytes. The server's cipher makes the passport, and the client's has to take those keys before
 * anything is exchanged. Through then sends the same text in both directions over one pair of
 * sessions.
 */
namespace Tests.Net;

public class EncryptionTests
{
    [Theory]
    [InlineData(EncryptionType.Simple_XOR)]
    [InlineData(EncryptionType.NoSimple_XOR)]
    public void Both_ends_of_a_connection_read_each_other_however_the_stream_is_cut(EncryptionType type)
    {
        IEncryption server = type == EncryptionType.Simple_XOR ? new XorEncryption() : new NewXorEncryption();
        server.MakeKeyPassport(out var announced, out var keys);
        Assert.Equal((type, SN_Passport.DataLength), (announced, keys.Length));

        var client = server.CreateNewEncryption();
        client.SetPassport(keys);
        Session accepted = new() { Cipher = server, SessionConnType = SessionConnType.Connection };
        Session connected = new() { Cipher = client, SessionConnType = SessionConnType.Connector };

        Assert.Equal(Plain, Through(accepted, connected));
        Assert.Equal(Plain, Through(connected, accepted));
    }

    /// <summary>
    /// The plain bytes are zeros, so the output is the key stream itself: sixteen times 01 from the
    /// passport, then a 17th byte that shows whether the key was changed after its first round.
    /// </summary>
    [Theory]
    [InlineData(EncryptionType.Simple_XOR, "01 01 01 01 01 01 01 01 01 01 01 01 01 01 01 01 01")]
    [InlineData(EncryptionType.NoSimple_XOR, "01 01 01 01 01 01 01 01 01 01 01 01 01 01 01 01 03")]
    public void The_keys_begin_with_the_passport_and_one_cipher_changes_them(EncryptionType type, string enciphered)
    {
        IEncryption cipher = type == EncryptionType.Simple_XOR ? new XorEncryption() : new NewXorEncryption();
        var keys = new byte[SN_Passport.DataLength];
        keys.AsSpan(0, 16).Fill(1);
        cipher.SetPassport(keys);

        var bytes = new byte[17];
        // Enciphering nothing must not move the position in the key.
        cipher.Encrypt(bytes, 0, 0);
        cipher.Encrypt(bytes, 0, bytes.Length);
        Assert.Equal(enciphered, Wire.Text(bytes));
    }

    /// <summary>
    /// Builds a new array at each access, so enciphering one in place leaves the expected text
    /// intact.
    /// </summary>
    private static byte[] Plain => [.. Enumerable.Range(0, 1000).Select(i => (byte)(i * 7))];

    private static byte[] Through(Session sender, Session receiver)
    {
        var bytes = Plain;
        // The sender cuts at 333, the receiver at 1, 18 and 500, so both must carry their position
        // in the key from call to call.
        sender.Encrypt(bytes, 0, 333);
        sender.Encrypt(bytes, 333, 667);
        // Without this check a cipher that does nothing would pass.
        Assert.NotEqual(Plain, bytes);
        foreach (var (from, to) in new[] { (0, 1), (1, 18), (18, 500), (500, 1000) })
            receiver.Decrypt(bytes, from, to - from);
        return bytes;
    }
}
