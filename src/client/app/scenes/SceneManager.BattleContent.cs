using Engine;
using SceneType = SceneData.SceneType;

// What the player fights for, and how much of it his character does by itself.
public sealed partial class SceneManager
{
    public SourceValue<BattleContentType> CurrentBattleContentType { get; } = new();

    /// <summary>Where the player has never chosen one, he goes on as he has chosen elsewhere. At home he plays by hand then: he would run off to hunt.</summary>
    private BattlePlayType UsualPlayType
    {
        get
        {
            var (table, content) = (AutoBattleDataTable.instance, CurrentBattleContentType.Value);
            var usual = content == BattleContentType.Field_Normal && QuestManager.instance.IsHalted ? BattlePlayType.Manual
                : table.GetBattlePlayType(content, IsInOwnField && content == BattleContentType.Field_Normal ? null : UserDataStorage.BattleInfo.ChosenPlayType ?? table.AutoPlayInFields);
            // Nobody walks on patrol without a blow.
            return usual == BattlePlayType.Manual && FieldManager.instance.IsPatrol() ? table.GetPrimaryBattlePlayType(content) : usual;
        }
    }

    /// <summary>Not where he has stolen in.</summary>
    public bool IsInOwnField => CurrentScene is { Type: SceneType.Field } scene && scene.IsOpenFor(SceneDataTable.SelectedRealm);

    /// <param name="state">The state of the field, if the server has told it.</param>
    public void SetBattlePlayType(FIELD_STATE? state) => StartBattleContent(GetBattleContentType(m_curSceneData, state));

    public BattleContentType GetBattleContentType(SceneData? sceneData, FIELD_STATE? state) => GetSceneType(sceneData) switch
    {
        SceneType.Field => state is FIELD_STATE.FIELD_AREA_CONQUEST_IN_PROGRESS or FIELD_STATE.FIELD_DEATH_MATCH_IN_PROGRESS
            or FIELD_STATE.FIELD_BASE_CONQUEST_IN_PROGRESS ? BattleContentType.Conflict : BattleContentType.Field_Normal,
        SceneType.Dungeon => DungeonContentType(sceneData, state),
        SceneType.ArenaColosseum => BattleContentType.ArenaColosseum,
        SceneType.DungeonPartyRaid => IsEventDungeon(sceneData) ? BattleContentType.EventRaidDungeon : BattleContentType.DungeonPartyRaid,
        SceneType.GuildWar => BattleContentType.GuildWar,
        SceneType.SpecialDungeon => BattleContentType.SpecialDungeon,
        SceneType.EternalSanctum => BattleContentType.EternalSanctum,
        SceneType.EternalSanctum_Guild => BattleContentType.EternalSanctum_Guild,
        SceneType.BattleField => BattleContentType.BattleField,
        SceneType.ArenaPvp => BattleContentType.ArenaPvp,
        SceneType.GuildDungeon => BattleContentType.GuildDungeon,
        SceneType.SiegeWar or SceneType.SiegeVisitField or SceneType.SiegeSkirmish => BattleContentType.Siege,
        SceneType.GenocideDungeon => BattleContentType.GenocideDungeon,
        SceneType.Town => BattleContentType.Town,
        SceneType.DimensionRaid => BattleContentType.DimensionRaid,
        _ => BattleContentType.None,
    };

    public void StartBattleContent(BattleContentType battleContentType)
    {
        if (battleContentType == BattleContentType.None)
            return;

        CurrentBattleContentType.Value = battleContentType;
        var channel = UserDataStorage.ChannelInfo.Value;
        var battle = UserDataStorage.BattleInfo;
        battle.PlayType.Value = channel.ChannelMoveBattlePlayTypeSave ? channel.PreviousBattlePlayType
            : IsInOwnField && battle.FieldPlayType is { } kept ? kept
            : UsualPlayType;
        // Who joins a conflict that runs, or comes for a field boss, is led to it before the field's state is known.
        if (ConflictManager.instance.UseAutoConflictChase || FieldManager.instance.TracingType == TracingType.FieldBoss)
            UserDataStorage.BattleInfo.SetToPrimaryPlayType();

        var quests = QuestManager.instance;
        if (quests.AutoRepeat == QuestManager.AutoRepeatState.dailyQuest && IsQuestPlayScene() && !quests.IsHalted)
        {
            if (quests.UserTargetQuest is null)
                quests.SetUserTargetQuestByLastGroupIndex();
            UserDataStorage.BattleInfo.SetToPrimaryPlayType();
        }
        else if (quests.UserTargetQuest is not null && !IsCanAutoTracking())
        {
            // He followed it into this scene, and goes on as after the tap that began it.
            if (!Configuration.UseAutoPlayByQuestTracking || IsRaidTypeScene())
                quests.ClearUserTargetQuest();
            else if (!channel.ChannelMoveBattlePlayTypeSave)
                quests.FightByItself();
        }
    }

    /// <summary>The fight is over to which he was led. Who hunted by himself before it does so again.</summary>
    public void ReturnFromFight()
    {
        if (UserDataStorage.BattleInfo.WasPlayedByHand)
            ReturnToUsualPlayType();
        else
            LeaveSkillsToPlayer();
    }

    /// <summary>To the fight he was led on full automatic play. Who has chosen to use his skills by hand does so again, also on the way of a quest.</summary>
    public void LeaveSkillsToPlayer()
    {
        if (UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Auto && UsualPlayType == BattlePlayType.AutoNormalAttack)
            UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.AutoNormalAttack;
    }

    /// <summary>The game has led the player to a fight or an offer, and that is over. Now he plays as he did before it, and does not run off to the next monster.</summary>
    public void ReturnToUsualPlayType()
    {
        var (quests, conflict) = (QuestManager.instance, ConflictManager.instance);
        var hasQuest = quests.UserTargetQuest is not null || quests.IsUserTargetQuestInterrupted && !conflict.IsPlayerEngaged;
        if (!hasQuest && !conflict.UseAutoConflictChase
            && CharacterManager.instance.Player is var player && !(player.Exists() && player.Controllers.BattleStateController.HasQuestSetAside))
        {
            UserDataStorage.BattleInfo.PlayType.Value = UsualPlayType;
            UserDataStorage.BattleInfo.WasPlayedByHand = false;
        }
    }

    /// <summary>Blows count: no contest is still to begin here, or over.</summary>
    public bool IsFightOn => GetSceneType() switch
    {
        SceneType.ArenaColosseum or SceneType.ArenaPvp => ColosseumManager.instance.IsPlaying,
        SceneType.GuildWar => GuildWarManager.instance.CurrentGuildWarStateType == GuildWarMatchupState.MATCH_IN_PLAY,
        SceneType.SiegeWar => SiegeManager.instance.CurrentSiegeState == FIELD_STATE.SIEGE_WAR_PLAYING,
        SceneType.SiegeSkirmish => SiegeSkirmishManager.instance.CurrentFieldState == FIELD_STATE.SIEGE_SKIRMISH_PLAY,
        SceneType.BattleField => BattleFieldManager.instance.CurrentFieldState == FIELD_STATE.BATTLE_FIELD_PLAY,
        SceneType.HolyWar => ConflictManager.instance.CurrentConflictStateType == E_CONFLICT_EVENT_STATE.IN_PROGRESS,
        SceneType.GenocideDungeon => IndunManager.instance.IsGenocideFought,
        SceneType.DungeonPartyRaid or SceneType.EternalSanctum_Guild => FieldManager.instance.PartyRaidController.IsPlaying,
        SceneType.GuildDungeon => FieldManager.instance.GuildDungeonController.IsPlaying,
        SceneType.DimensionRaid => DimensionRaidManager.instance.CurrentRaidState.Value == DimensionRaidManager.RaidStates.Play,
        _ => true,
    };

    /// <summary>The character may walk to its quests by itself.</summary>
    public bool IsCanAutoTracking() => UsualPlayType != BattlePlayType.Manual;

    /// <summary>There is only one way to fight here.</summary>
    public bool IsLockStartBattlePlayTypeData()
    {
        using var scope = new ListPoolScope<BattlePlayType>(out var types);
        AutoBattleDataTable.instance.GetBattlePlayTypeSequence(CurrentBattleContentType.Value, types);
        return types.Count < 2;
    }

    private static bool IsEventDungeon(SceneData? scene) =>
        scene is not null && IndunRuleDataTable.instance.GetItemFromPool(scene.SceneID) is { IsEvent: true };

    private static bool Repeats(QuestManager.AutoRepeatState state) => QuestManager.instance.AutoRepeat == state;

    private static BattleContentType DungeonContentType(SceneData? scene, FIELD_STATE? state) => state switch
    {
        FIELD_STATE.INDUN_ELITE when IsEventDungeon(scene) => BattleContentType.EventAttributeDungeon,
        FIELD_STATE.INDUN_ELITE when Repeats(QuestManager.AutoRepeatState.eliteDungeon) => BattleContentType.DungeonEliteRepeat,
        FIELD_STATE.INDUN_ELITE => BattleContentType.DungeonElite,
        FIELD_STATE.INDUN_NORMAL when Repeats(QuestManager.AutoRepeatState.normalDungeon) => BattleContentType.DungeonNormalRepeat,
        FIELD_STATE.INDUN_NORMAL => BattleContentType.DungeonNormal,
        _ => BattleContentType.None,
    };
}
