// Which preset the server puts on when the character enters a group of maps.
public static partial class PresetHandler
{
    /// <summary>The group of screens that show no dungeon.</summary>
    public const int INVALID_PRESET_GROUP_INDEX = -9999;

    public enum ChangedBindPresetType
    {
        NONE = -1,
        ChangeAnotherBindPreset = 0,

        /// <summary>A passing choice is taken back.</summary>
        ChangeOriginalBindPreset = 1,
        MAX = 2,
    }

    private static readonly Dictionary<int, BindPreset> m_BindPresetGroupDic = [];
    private static (int Group, ChangedBindPresetType Reason) s_PendingBinding = (0, ChangedBindPresetType.NONE);

    public static XAction<BindPreset> OnBindPresetUpdated { get; } = new();

    /// <summary>The first preset for a group without a binding.</summary>
    public static BindPreset GetBindPreset(int presetGroup) => m_BindPresetGroupDic.GetValueOrDefault(presetGroup, new() { presetGroup = presetGroup });

    public static void SetBindPresets(BindPreset[] bindpresets)
    {
        m_BindPresetGroupDic.Clear();
        System.Array.ForEach(bindpresets, SetBindPreset);
    }

    public static void SetBindPreset(BindPreset bindpreset)
    {
        m_BindPresetGroupDic[bindpreset.presetGroup] = bindpreset;
        OnBindPresetUpdated.DoEach(bindpreset);
    }

    /// <summary>The stats of the presets have come. After a lost line a list may be open whose dungeons were judged without them.</summary>
    private static void AnnounceBindPresets()
    {
        foreach (var binding in m_BindPresetGroupDic.Values.ToList())
            OnBindPresetUpdated.DoEach(binding);
        UserDataStorage.IndunInfo.NotifyValueChange(ParameterType.None);
    }

    public static void ChangeBindPreset(int presetGroup, E_CHARACTER_PRESET_TYPE presetType, ChangedBindPresetType changedBindPresetType)
    {
        if ((int)presetType >= CurrentPresetCount || presetType == GetBindPreset(presetGroup).presetType)
            return;
        var isSent = PacketFlow_Preset.Send_CS_CharacterChangePresetGroupIndex(presetGroup, presetType);
        s_PendingBinding = isSent ? (presetGroup, changedBindPresetType) : (0, ChangedBindPresetType.NONE);
    }

    public static void OnRecv_SC_CharacterChangePresetGroupIndex(SC_CharacterChangePresetGroupIndex reply)
    {
        (var (group, reason), s_PendingBinding) = (s_PendingBinding, (0, ChangedBindPresetType.NONE));
        if (reply.result == E_RESULT.FAILED_NOT_USABLE_PRESET)
            UI_BMessageBox.Show(TextEnum.UI_PRESET_MSG_06);
        if (reply.result != E_RESULT.SUCCESSED)
            return;

        SetBindPresets(reply.bindPreset);
        if (reason == ChangedBindPresetType.NONE)
            return;
        UI_BMessageLine.Show(TextDataTable.instance.GetTextFormat(
            reason == ChangedBindPresetType.ChangeOriginalBindPreset ? TextEnum.UI_PRESET_MSG_05 : TextEnum.UI_PRESET_MSG_04,
            PresetContentsNameDataTable.instance.GetPresetContentsName(group), GetPresetName((int)GetBindPreset(group).presetType, needShort: false)));
    }
}
