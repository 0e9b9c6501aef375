/*
 * Applies the server's health, stats and levels to the characters of the field and tells listeners
 * about them. Stats follow one path: StoreServerStats copies the server's arrays into the
 * character's data, a recalculation follows, and only then are the events raised, so that
 * listeners read new values. A level-up takes the same stats and adds level, skills, experience
 * and full health, and ReachLevel decides whether its effects appear now or later. The player's
 * stats are also kept per preset in PresetHandler.
 */
using Engine;

// Levels, stats and health of the characters of a field.
public static partial class PacketFlow
{
    /// <summary>
    /// The stat types count from 1 and the array from 0, hence the minus 1: a type with the value 5
    /// would sit at index 4.
    /// </summary>
    private const int CooltimeRatePosition = (int)StatusData.StatusTypes.CooltimeRatio - 1;

    public static void Recv_HN_CharacterHP(SC_CharacterHP notice)
    {
        if (!TryGetCharacter(notice.charNo, out var character))
            return;

        var data = character.LivingData;
        // The maximum goes first, so that OnHealed runs with the new limit in place. Equal values
        // are not assigned again.
        if (notice.maxHP != 0 && notice.maxHP != data.MaxHealth.Value)
            data.MaxHealth.Value = notice.maxHP;
        // Despite the method's name this also covers a loss: with 300 held and 250 sent, OnHealed
        // receives 250 as the new health.
        if (notice.CurrentHP != data.Health.Value)
            character.OnHealed(notice.CurrentHP, false);
    }

    public static void SC_CharacterStatus(SC_CharacterStatus notice, bool fromPresetChange)
    {
        if (notice.presetIdx == PresetHandler.CurrentPresetIndex && CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(notice.charNo) is { } data)
        {
            // Read before StoreServerStats replaces the values. Without earlier stats it is null,
            // which counts as a change, so the first stats raise OnCooltimeChanged.
            var cooltimeRate = data.StatusValue?.ElementAtOrDefault(CooltimeRatePosition);
            StoreServerStats(data, notice.statusData);
            data.CalcStatusOriginal();
            // A preset change raises the event even if both presets have the same rate.
            if (fromPresetChange || cooltimeRate != notice.statusData.statArr[CooltimeRatePosition])
                OnCooltimeChanged.RaiseEach(notice.charNo);
            OnStatusChanged.RaiseEach(notice.charNo);
        }
        // Stands outside the condition on purpose of the cache: stats of a preset not in use, or
        // of a character without data here, are still stored.
        PresetHandler.CachePresetStatus((E_CHARACTER_PRESET_TYPE)notice.presetIdx, notice.statusData);
    }

    /// <summary>Of another player's character, which stands in the field and in none of the account's lists.</summary>
    public static void SC_CharacterStatusHost(SC_CharacterStatusHost notice)
    {
        if (!TryGetCharacter(notice.charNo, out var character))
            return;

        StoreServerStats(character.CharacterData, notice.statusData);
        character.CharacterData.CalcStatusOriginal();
        OnStatusChanged.RaiseEach(notice.charNo);
    }

    public static void Recv_HN_CharacterLevelup(SC_CharacterLevelup notice)
    {
        if (!TryGetCharacter(notice.charNo, out var character))
            return;

        var data = character.CharacterData;
        // Has to be taken before SetSkill_FreeSP overwrites the old total.
        var skillPoints = notice.freeSkillPoint - data.SkillPointInfo.freeSkillPoint;
        data.LevelUp.Value = notice.lv;
        data.SetSkill_FreeSP(notice.freeSkillPoint);

        // First: reaching the level shows by how much the stats have risen.
        StoreServerStats(data, notice.statusData);
        // If the server's level is already known, ReachLevel is skipped and the result is true, so
        // nothing waits for an effect. LevelFromServer may therefore be set only after this line.
        var updateChangeLevel = data.LevelFromServer == notice.lv || ReachLevel(character, notice.lv, skillPoints);
        data.SetSkill_SlotInfo(notice.charAllSlotSkill);
        // Comes after the new stats and skill slots are stored, because it recalculates from the
        // character's data and then fills up the health.
        ApplyStats(character);
        data.LevelFromServer = notice.lv;
        data.Exp.Value = notice.exp;
        data.FreeEnchantLevel = notice.freeMagicEnchantLv;
        // Raised once experience and enchant level are stored. ReachLevel sets the value of
        // LevelChanged for the player alone, so other characters depend on this call.
        data.LevelChanged.NotifyValueChange(ParameterType.None);

        if (character.IsPlayer())
        {
            PresetHandler.CachePresetStatus(PresetHandler.CurrentPresetType, notice.statusData);
            AnnouncePlayerLevel(notice.lv);
            CharacterManager.instance.OnSC_PlayerCharacterLevelup(notice);
            // False means that the level-up effect is shown later, so the tutorial is not started
            // ahead of it.
            if (updateChangeLevel)
                TutorialManager.instance.OnPlayerLevelup.Do(new() { Level = notice.lv });
        }
        if (updateChangeLevel)
            ContentLimitManager.instance.OnLevelChange(notice.lv);
    }

    /// <summary>Applies the class row again and returns the stat row of the level; the null handle, with a warning, when the table has none.</summary>
    internal static CharacterStatusDataBlock.Handle PrepareLevel(CharacterObjectData data, int level)
    {
        var status = CharacterStatusDataTable.instance.GetItem(data.ID, level);
        if (status.IsNull)
            Debug.LogWarning($"Class {data.ID} has no stats for level {level}.");
        else
            data.SetTableData(data.Record);
        return status;
    }

    internal static void AnnouncePlayerLevel(int level)
    {
        AchieveManager.instance.RebuildIfPropertyChanged();
        PlatformAchievement.instance.OnCharacterLevelUp(level);
        SpecialPackageManager.instance.IndicatorUpdateGrowth();
    }

    /// <param name="skillPoints">Gained with all the levels that were reached at once.</param>
    /// <returns>False when the level-up is shown later, and whatever the level opens must wait for that.</returns>
    private static bool ReachLevel(CharacterObject character, int level, int skillPoints)
    {
        var data = character.CharacterData;
        // Without a stat row there is no effect to wait for, so the caller is told to go on at
        // once.
        if (PrepareLevel(data, level) is not { IsNotNull: true } status)
            return true;

        var isShownNow = true;
        if (character.IsPlayer())
        {
            // The reward line is the table's text followed by the number gained; with 0 points the
            // list stays empty.
            List<string> rewards = skillPoints > 0 ? [TextDataTable.instance.GetText(TextEnum.MESSAGE_PacketFlow_04) + skillPoints] : [];
            data.LevelChanged.Value = level;
            isShownNow = CharacterManager.instance.ShowLevelUpEffect(character, level, rewards, true);
            OfferWallHandler.instance.SetUserCohortUserLevel(level);
        }
        // Receives the same flag that is returned, so the stat display and the unlocks agree on
        // whether the level-up is shown now.
        data.SetCharacterStatusData(status, isShownNow, null);
        return isShownNow;
    }

    /// <summary>
    /// Recalculates first, because the health is then set to the resulting maximum.
    /// </summary>
    private static void ApplyStats(CharacterObject character)
    {
        var data = character.CharacterData;
        character.Controllers.BController.UpdateData(false);
        data.CalcStatusCurrent();

        // The dead stay dead.
        data.Health.Value = character.CompareAIState(AIStateTypes.Die) ? 0 : data.MaxHealth.Value;
    }

    /// <summary>
    /// The extra values hold total attack at index 0 and total defence at index 1, an order that
    /// must be kept.
    /// </summary>
    internal static void StoreServerStats(CharacterObjectData data, in StatusList status)
    {
        data.StatusValue = data.StatusValue.Refill(status.statArr);
        data.StatusExtraValue = data.StatusExtraValue.Refill([status.totalAttackPoint, status.totalDefencePoint]);
    }
}
