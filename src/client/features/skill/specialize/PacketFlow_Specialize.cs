/*
 * Sends requests under a lock per packet type and applies the replies to the stored
 * specialisations. A Recv that answers a request releases its lock before it looks at the result,
 * so a refusal does not block the next request. New data goes into State first, then the manager's
 * edit is reset, then ApplyPreset runs. A reinforcement takes two messages, the reply with the
 * specialisation and the list with the points, and a second lock spans the time between them.
 */
using Engine;

/// <summary>Requests about specialisations, and their replies. A refusal is not shown.</summary>
public static class PacketFlow_Specialize
{
    /// <summary>Gets the active slots that have changed; none after a switch of presets.</summary>
    public static XAction<List<int>> OnSpecializeActive { get; } = new();

    private static SpecializeInformation State => UserDataStorage.SpecializeInfo.Value;
    private static long CharNo => SpecializeInformation.Character?.CharacterNumber ?? 0;

    /// <summary>False when an earlier proposal still awaits its reply.</summary>
    public static bool Send_CS_SpecializeActive(E_CHARACTER_PRESET_TYPE presetType, SpecializeInfo?[] active, SpecializeInfo?[] passive, SpecializeInfo?[] chain) =>
        PacketFlow.LockAndSend(new CS_SpecializeActive
        {
            charNo = CharNo,
            presetType = presetType,
            specializePreset = SpecializePresetData.Of(kind =>
            {
                var given = kind == SpecializeActiveType.ActiveSkill ? active : kind == SpecializeActiveType.PassiveSkill ? passive : chain;
                // The stored slots fix the count: with three slots and one given specialisation
                // the packet gets its index, then 0 and 0. Surplus entries of the given array are
                // left out.
                return State.GetEquipSpecializeInfosByType(kind).Select((_, slot) => given.ElementAtOrDefault(slot)?.Data.Index ?? 0);
            }),
        });

    public static void Send_CS_SpecializeReinforce(int specializeIndex) =>
        PacketFlow.LockAndSend(new CS_SpecializeReinforce { charNo = CharNo, specializeInfo = new() { specializeIndex = specializeIndex } });

    public static void Send_CS_SpecializeReinforceReset(int useUserCash) =>
        PacketFlow.LockAndSend(new CS_SpecializeReinforceReset { charNo = CharNo, reqUseUserCash = useUserCash });

    public static void Recv_SC_SpecializeList(SC_SpecializeList list)
    {
        State.Init();
        (State.MaxSpecializeSkillPoint, State.UsedSpecializeSkillPoint) = (list.maxSkillPoint, list.usedSkillPoint);
        State.SetLearnSpecializeInfos(list.specializeInfo);
        State.UpdatePresetInfo();
        SpecializeManager.instance.ResetEditSpecializeSkill();
        State.ApplyPreset();
        // Ends the wait that Recv_SC_SpecializeReinforce began.
        PacketLock<SC_SpecializeReinforce>.Unlock();
    }

    public static void Recv_SC_SpecializeActive(SC_SpecializeActive reply, bool isPresetChange)
    {
        PacketLock<CS_SpecializeActive>.Unlock();
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            // A refused proposal must not stay in the manager's edit.
            SpecializeManager.instance.ResetEditSpecializeSkill();
            return;
        }

        // Must be worked out before SetPresetInfo, which replaces the slots it is compared with.
        var changed = isPresetChange ? [] : ChangedActiveSlots(reply.specializePreset);
        if (reply.charNo == CharNo)
        {
            State.SetPresetInfo(reply.specializePreset);
            SpecializeManager.instance.ResetEditSpecializeSkill();
            State.ApplyPreset();
        }

        var controllers = CharacterManager.instance.GetCharacterObject(reply.charNo) is var character && character.Exists() ? character.Controllers : null;
        // Runs for another character too; what follows is for the player's own.
        controllers?.BController.UpdateData(forceUpdateCooltime: false);
        if (reply.charNo != CharNo)
            return;

        var elapsed = controllers?.ActiveSkillController.SpecializeCoolDownTimeCurrent ?? [];
        for (var slot = 0; slot < elapsed.Count; slot++)
        {
            // Time counted for a specialisation that has left the slot must not carry over to the
            // new one; after a switch of presets this goes for all slots.
            if (isPresetChange || changed.Contains(slot))
                elapsed[slot] = 0;
        }
        OnSpecializeActive.DoEach(changed);
    }

    public static void Recv_SC_SpecializeActiveHost(SC_SpecializeActiveHost relay, bool isPresetChange)
    {
        if (CharacterManager.instance.GetCharacterObject(relay.charNo) is var character && !character.Exists())
            return;

        character.CharacterData.SetSpecializeActiveSkillInfo(relay.specializeActiveSkill);
        character.CharacterData.SetSpecializeChainSkillInfo(relay.specializeChainSkill);
        // On a switch of presets the data is stored but the controller is not updated here.
        if (!isPresetChange)
            character.Controllers.BController.UpdateData(forceUpdateCooltime: false);
    }

    public static void Recv_SC_SpecializeReinforce(SC_SpecializeReinforce reply)
    {
        PacketLock<CS_SpecializeReinforce>.Unlock();
        // Returns before the second lock is taken, because that one is released by the list, which
        // is expected after a success.
        if (reply.eResult != E_RESULT.SUCCESSED || reply.charNo != CharNo)
            return;

        // The points come with the list that follows.
        PacketLock<SC_SpecializeReinforce>.Lock(useScreenLock: true);
        State.AddLearnSpecializeInfo(reply.specializeInfo);
    }

    public static void Recv_SC_SpecializeReinforceReset(SC_SpecializeReinforceReset reply)
    {
        PacketLock<CS_SpecializeReinforceReset>.Unlock();
        // The reply gives the remaining amounts, so they are set as they are and nothing is
        // subtracted.
        if (reply.eResult == E_RESULT.SUCCESSED && reply.charNo == CharNo)
        {
            UserDataStorage.AccountInfo.Value.SetCurrencies(
                (CurrencyType.UserCashPaid, reply.remainUserCash), (CurrencyType.UserCashFree, reply.remainUserCashBonus), (CurrencyType.CharacterCash, reply.remainCharCash));
        }
    }

    public static void Recv_SC_SkillSlotCooldownServeTime(SC_SkillSlotCooldownServeTime notice)
    {
        if (!CharacterManager.instance.IsPlayerNumber(notice.charNo))
            return;

        var skills = CharacterManager.instance.Player!.Controllers.ActiveSkillController;
        // A specialised skill gets its own cooldown in addition to the one set below.
        if (State.IsActiveSpecializeSkill(notice.skillPresetCoolTime))
            skills.SetSpecializeSkillCoolDownTime(notice.skillPresetCoolTime);
        skills.SetSkillCoolDownTime(notice.skillPresetCoolTime, updateSpecialSkillCoolTime: true);
    }

    /// <summary>
    /// Compares slot by slot, with 0 for an empty one: a stored 11 and an empty slot against a
    /// reply of 11 and 12 give [1]. ActiveSpecializeSkill needs at least as many slots as the
    /// preset has active indices.
    /// </summary>
    private static List<int> ChangedActiveSlots(SpecializePresetData preset) =>
        [.. preset.IndicesOf(SpecializeActiveType.ActiveSkill).Index().Where(static slot => slot.Item != (State.ActiveSpecializeSkill[slot.Index]?.Data.Index ?? 0)).Select(static slot => slot.Index)];
}
