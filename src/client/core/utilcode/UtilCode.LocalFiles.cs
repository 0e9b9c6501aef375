using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Engine;

public static partial class UtilCode
{
    /// <summary>Hides local records from a glance, not from an attacker. Changing it loses every stored file.</summary>
    private const byte encryptIV = 0x6D;

    /// <summary>Room behind a record that is written again for comparison: enough to see that it has grown.</summary>
    private const int Slack = 1024;

    /// <summary>Scrambles the first bytes in place.</summary>
    public static void Encrypt(byte[] buffer, int length)
    {
        var running = encryptIV;
        for (var i = 0; i < length; i++)
            buffer[i] = running ^= buffer[i];
    }

    public static void Decrypt(byte[] buffer)
    {
        var previous = encryptIV;
        foreach (ref var value in buffer.AsSpan())
            (value, previous) = ((byte)(previous ^ value), value);
    }

    /// <summary>A short name that does not show what it was made from.</summary>
    public static string GetMD5String(string str)
    {
        var digest = MD5.HashData(Encoding.UTF8.GetBytes(str)).AsSpan(12);
        foreach (ref var value in digest)
            value ^= encryptIV;
        return Convert.ToHexString(digest);
    }

    /// <summary>Where a record of a character, by default the selected one, is kept.</summary>
    public static string GetCharacterFilePath(string subDir, bool createDir, CharacterObjectData? characterObjectData = null)
    {
        characterObjectData ??= CharacterManager.instance.GetSelectedCharacterObjectData()
            ?? throw new InvalidOperationException($"no character is selected whose {subDir} could be found");
        return GetCharacterFilePath(subDir, createDir, UserDataStorage.AccountInfo.Value.DomainId, characterObjectData.CharacterNumber);
    }

    /// <summary>A folder per domain and a file per character, whose names do not show which.</summary>
    public static string GetCharacterFilePath(string subDir, bool createDir, int domainId, long characterNumber)
    {
        var folder = Path.Combine(platformDataPath, subDir, HiddenName(domainId));
        if (createDir)
            CreateDirectoryWithNoBackupFlagIfNotExist(folder);
        return Path.Combine(folder, HiddenName(characterNumber));
    }

    /// <summary>Replaces the file as a whole: whoever reads it sees the old content or the new.</summary>
    public static void WriteBinaryToFile(string path, byte[] buffer, int length) =>
        SafeFile.Write(path, file => file.Write(buffer, 0, length));

    /// <summary>
    /// Reads a scrambled record whose fields <paramref name="record"/> lists. A file that is missing, empty, cut short
    /// or not ours counts as absent: the answer is false, and the fields may hold anything.
    /// </summary>
    public static bool TryReadBinaryFile(string path, Action<Serializer> record)
    {
        if (!File.Exists(path))
            return false;
        try
        {
            var data = File.ReadAllBytes(path);
            Decrypt(data);
            record(new SerializerReader(data));

            // Missing bytes read as zeros, so only writing the record again tells whether it was whole.
            var again = new byte[data.Length + Slack];
            var writer = new SerializerWriter(again);
            record(writer);
            return data.Length > 0 && again.AsSpan(0, writer.GetOffset()).SequenceEqual(data);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Debug.ULogWarning("{0} does not read: {1}", path, failure.Message);
            return false;
        }
    }

    private static string HiddenName(long number) => GetMD5String((number ^ encryptIV).ToString(CultureInfo.InvariantCulture));
}
