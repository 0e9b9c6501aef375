/// <summary>The sets of equipment, looks and skills between which a character changes.</summary>
public static partial class PresetHandler
{
    /// <summary>-1 before the server has told of any.</summary>
    public static int CurrentPresetIndex { get; private set; } = -1;

    public static void HandleCharacterChangePreset(long characterNumber, Share.CharacterPreset characterPreset, StatusList statusData) =>
        CurrentPresetIndex = characterPreset.presetType;
}
