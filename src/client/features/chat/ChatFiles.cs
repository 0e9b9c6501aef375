/// <summary>The chat's files of the selected character. One that is broken counts as absent, and a failed write leaves the old one.</summary>
public static class ChatFiles
{
    private const int BUFFER_SIZE = 4096;

    private static readonly byte[] m_Buffer = new byte[BUFFER_SIZE];

    public static bool TryRead(string name, Action<Serializer> record) =>
        HasCharacter && UtilCode.TryReadBinaryFile(UtilCode.GetCharacterFilePath(name, createDir: false), record);

    public static void Write(string name, Action<Serializer> record)
    {
        if (!HasCharacter)
            return;

        try
        {
            var writer = new SerializerWriter(m_Buffer);
            record(writer);
            UtilCode.Encrypt(m_Buffer, writer.GetOffset());
            UtilCode.WriteBinaryToFile(UtilCode.GetCharacterFilePath(name, createDir: true), m_Buffer, writer.GetOffset());
        }
        catch (Exception failure)
        {
            Debug.ULogWarning("{0} is not saved: {1}", name, failure.Message);
        }
    }

    public static bool TryReadTime(long binary, out DateTime time)
    {
        try
        {
            time = DateTime.FromBinary(binary);
            return true;
        }
        catch (ArgumentException)
        {
            time = default;
            return false;
        }
    }

    private static bool HasCharacter => CharacterManager.instance.GetSelectedCharacterObjectData() is not null;
}

/// <summary>Texts that the player keeps ready to send, and edits.</summary>
/// <param name="defaultOf">The text of a slot that he has not written, in the language that the game has now.</param>
public sealed class QuickTexts(string fileName, int count, Func<int, string> defaultOf)
{
    /// <summary>In the file, for a default: a line break, which the player cannot write. He may have emptied a slot.</summary>
    private const string Unwritten = "\n";

    /// <summary>What the player has written; null for a default.</summary>
    private readonly string?[] slots = new string?[count];
    private bool isChanged;

    /// <summary>They are those of the present character.</summary>
    public bool IsLoaded { get; set; }

    public string this[int slot]
    {
        get => slot >= 0 && slot < count ? slots[slot] ?? defaultOf(slot) : "";
        set
        {
            if (slot >= 0 && slot < count && WithoutDefault(slot, value) is var own && slots[slot] != own)
                (slots[slot], isChanged) = (own, true);
        }
    }

    public void Load()
    {
        if (IsLoaded)
            return;

        string[] stored = [];
        if (!ChatFiles.TryRead(fileName, se => se.SerializeVector(ref stored)))
            stored = [];
        for (var slot = 0; slot < count; slot++)
            slots[slot] = WithoutDefault(slot, stored.ElementAtOrDefault(slot));

        // Older versions wrote the defaults down, in the language of the day.
        (IsLoaded, isChanged) = (true, !stored.SequenceEqual(Stored()));
        SaveChanges();
    }

    public void SaveChanges()
    {
        if (!isChanged)
            return;

        isChanged = false;
        var texts = Stored();
        ChatFiles.Write(fileName, se => se.SerializeVector(ref texts));
    }

    private string[] Stored() => [.. slots.Select(static text => text ?? Unwritten)];

    private string? WithoutDefault(int slot, string? text) => text == Unwritten || text == defaultOf(slot) ? null : text;
}
