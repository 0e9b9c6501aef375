public static partial class PacketFlow_Specialize
{
    /// <summary>
    /// Passes a list, so one activation can report several entries.
    /// </summary>
    public static XAction<List<int>> OnSpecializeActive { get; } = new();

    public static void Recv_SC_SpecializeActive(SC_SpecializeActive reply, bool isPresetChange) { }

    public static void Recv_SC_SpecializeActiveHost(SC_SpecializeActiveHost relay, bool isPresetChange) { }

    public static void Recv_SC_SkillSlotCooldownServeTime(SC_SkillSlotCooldownServeTime notice)
    {
        // Notices about other characters are dropped. The check also comes first because the next
        // line takes the player to exist.
        if (CharacterManager.instance.IsPlayerNumber(notice.charNo))
            CharacterManager.instance.Player!.Controllers.ActiveSkillController.SetSkillCoolDownTime(notice.skillPresetCoolTime, false);
    }
}
