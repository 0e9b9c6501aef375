// The skills of a preset.
public static partial class PacketFlow
{
    public static void CS_CharacterSkillPreset(long characterNumber, E_CHARACTER_PRESET_TYPE skillPresetType, SkillPreset skillPreset) =>
        LockAndSend(new CS_CharacterSetSkillPreset { charNo = characterNumber, skillPresetType = (byte)skillPresetType, skillPreset = skillPreset });

    public static void SC_CharacterSkillPreset(SC_CharacterSetSkillPreset reply, bool isPresetChange = false)
    {
        // Unlocks before the result is looked at, so that a refused request doesn't keep the next
        // one locked out.
        PacketLock<CS_CharacterSetSkillPreset>.Unlock();
        if (reply.eResult == E_RESULT.SUCCESSED)
        {
            CharacterManager.instance.OnSC_CharacterSkillPreset(reply, isPresetChange);
            return;
        }

        // After a failure the skill model is set up anew, and nothing from the reply is applied.
        SkillModel.m_Model.Init();
        // A message box that is already open is left alone, and this error is then not shown.
        if (!TryGetScreen<UI_BMessageBox>(out _))
            UI_BMessageBox.Show(TextDataTable.instance.GetText(TextEnum.MSG_TITLE_NOTICE), TextDataTable.instance.GetText(TextEnum.MESSAGE_PacketFlow_09) + reply.eResult);
    }

    public static void SC_CharacterSetSkillPresetHost(SC_CharacterSetSkillPresetHost relay, bool isPresetChange = false) =>
        CharacterManager.instance.OnSC_CharacterSetSkillPresetHost(relay, isPresetChange);
}
