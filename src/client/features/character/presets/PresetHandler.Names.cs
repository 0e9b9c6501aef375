/// <summary>The contents of a character's file of preset names.</summary>
public partial struct PresetCharInfo : ISerializer<PresetCharInfo>
{
    /// <summary>Empty for a preset that has its default name, which follows the player's language.</summary>
    public string[] presetNames;
}

// The names are the client's own; the server never sees them.
public static partial class PresetHandler
{
    private const string s_PresetCharInfosDir = "PresetCharInfo";
    private const int BUFFER_SIZE = 256, ShortNameLength = 2;

    private static readonly TextEnum[] DefaultNames =
    [
        TextEnum.UI_ATTRIBUTE_BEAST, TextEnum.UI_ATTRIBUTE_DEVIL, TextEnum.UI_ATTRIBUTE_SPIRIT, TextEnum.UI_ATTRIBUTE_DRAGON, TextEnum.UI_ATTRIBUTE_NORMAL,
    ];

    /// <summary>Older versions wrote the default names down, in the language of the day.</summary>
    private static readonly string[][] FormerDefaultNames = [["야수", "野獣"], ["악마", "悪魔"], ["정령", "精霊"], ["용", "竜"], ["일반", "通常"]];

    private static PresetCharInfo s_curPresetCharInfo = new() { presetNames = [] };

    public static XAction OnPresetNamesUpdated { get; } = new();
    public static string CurrentPresetString => GetPresetName(CurrentPresetIndex, needShort: true);

    public static string GetPresetName(int index, bool needShort)
    {
        var name = s_curPresetCharInfo.presetNames.ElementAtOrDefault(index) switch
        {
            null => "",
            "" => GetPresetDefaultName(index),
            var own => own,
        };
        return needShort ? Shorten(name) : name;
    }

    /// <summary>As much of a name as a tab shows.</summary>
    public static string Shorten(string name) => name.Length > ShortNameLength ? name[..ShortNameLength] : name;

    public static string GetPresetDefaultName(int index) => index is >= 0 and < MaxPresetCount ? TextDataTable.instance.GetText(DefaultNames[index]) : "X";

    /// <summary>In memory only, and without telling anybody.</summary>
    public static void SetPresetName(int index, string name)
    {
        if (index >= 0 && index < s_curPresetCharInfo.presetNames.Length)
            s_curPresetCharInfo.presetNames[index] = WithoutDefault(name, index);
    }

    public static void SetPresetNames() => OnPresetNamesUpdated.DoEach();

    /// <summary>The default names stand in for a file that is missing or broken, and for no character.</summary>
    public static void ReadPresetCharInfo(CharacterObjectData? characterObjectData)
    {
        s_curPresetCharInfo.presetNames = [.. Enumerable.Repeat("", MaxPresetCount)];
        if (characterObjectData is null)
            return;

        var (path, stored) = (UtilCode.GetCharacterFilePath(s_PresetCharInfosDir, createDir: false, characterObjectData), new PresetCharInfo { presetNames = [] });
        if (UtilCode.TryReadBinaryFile(path, se => stored.Serialize(se)))
        {
            s_curPresetCharInfo.presetNames = [.. stored.presetNames.Select(static (name, index) => FormerDefaultNames.ElementAtOrDefault(index)?.Contains(name) == true ? "" : name)];
            if (!stored.presetNames.SequenceEqual(s_curPresetCharInfo.presetNames))
                Write(characterObjectData);
        }
        else if (!File.Exists(path))
        {
            Write(characterObjectData);
        }
    }

    public static void WritePresetCharInfo() => Write(CharacterManager.instance.GetSelectedCharacterObjectData());

    private static string WithoutDefault(string name, int index) => name == GetPresetDefaultName(index) ? "" : name;

    private static void Write(CharacterObjectData? character)
    {
        try
        {
            var buffer = new byte[BUFFER_SIZE];
            var writer = new SerializerWriter(buffer);
            s_curPresetCharInfo.Serialize(writer);
            UtilCode.Encrypt(buffer, writer.GetOffset());
            UtilCode.WriteBinaryToFile(UtilCode.GetCharacterFilePath(s_PresetCharInfosDir, createDir: true, character), buffer, writer.GetOffset());
        }
        catch (Exception exception)
        {
            Debug.LogWarning($"The preset names could not be saved: {exception.Message}");
        }
    }
}
