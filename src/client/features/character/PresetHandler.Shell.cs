public static partial class PresetHandler
{
    /// <summary>
    /// Keeps nothing of its arguments; CurrentPresetIndex is set by HandleCharacterChangePreset.
    /// </summary>
    public static void CachePresetStatus(E_CHARACTER_PRESET_TYPE presetType, StatusList presetStatusList) { }

    public static void CacheEquipPreset(int presetType, EquipPreset equipPreset) { }
}
