/*
 * Decides which tables load, in which order and on which thread. LoadPool drops the tables marked
 * as loaded on demand, loads FirstTables on the calling thread, and then takes either the short
 * ToolTables list or, through a TableLoader, the main-thread and pooled lists. Names become tables
 * by reflection: Table finds the class and reads its static instance property. For a load beside
 * the frames, CheckTableLoaderDone polls the loader from a routine and publishes the outcome in
 * LoadFailure and IsLoadedSuccessfully; otherwise LoadPool sets the flag itself.
 */
using System.Collections;
using System.Reflection;
using Engine;

namespace Brask.DataTypes;

// The tables of the game, in the order in which they load. A table class enters the game by bearing its name.
public static partial class TableHelper
{
    /// <summary>Others are filled from these.</summary>
    private static readonly string[] FirstTables = ["UniqueMonsterColorDataTable", "ZoneRandomRespawnRuleDataTable"];

    /// <summary>What a start without the intro needs.</summary>
    private static readonly string[] ToolTables =
    [
        "ClientConfigDataTable", "CommonConfigDataTable", "StatusDataTable", "CharacterDataTable", "ItemDataTable", "QuestGroupDataTable",
        "QuestDataTable",
    ];

    /// <summary>Tables that only the main thread may load: most are kept as assets.</summary>
    private static readonly string[] MainThreadTables =
    [
        "AchieveDataTable", "AutoBattleDataTable", "ItemDataTable", "QuestDataTable", "SkillDataTable", "TextDataTable",
        "TutorialDataTable", "RewardDataTable", "ItemAreaDataTable",
    ];

    /// <summary>
    /// With workers, these are taken in the order written but may finish in another, so a table
    /// here cannot count on a neighbour, or on one of MainThreadTables, being loaded already; what
    /// others are filled from belongs in FirstTables. Keep a name out of MainThreadTables if it
    /// stands here, or two threads may load the same instance at once. The strings must match the
    /// class names exactly: a misspelt one is skipped without an error.
    /// </summary>
    private static readonly string[] PooledTables =
    [
        "AirborneDataTable", "AirEffectDataTable", "ArenaColosseumLeagueDataTableAdapter", "ArenaColosseumRewardDataTableAdapter",
        "ArenaColosseumRuleDataTableAdapter", "ArenaColosseumSeasonDataTableAdapter", "ArenaPVPLeagueDataTableAdapter",
        "ArenaPVPRewardDataTableAdapter", "ArenaPVPRuleDataTableAdapter", "ArenaPVPSeasonDataTableAdapter", "ArtifactDataTable",
        "AttributeInfoDataTable", "AttributeOptionDataTable", "BattleFieldRuleDataTable", "BattleFieldTimeTableDataTable",
        "BattleFieldWeekRewardDataTable", "BotDataTable", "BuffDataTable", "CameraSettingDataTable", "CameraSettingFlyingDataTable",
        "CameraSettingRaidBossDataTable", "CharacterCostumeColorDataTable", "CharacterCreateCostDataTable",
        "CharacterCustomizeColorDataTable", "CharacterCustomizeColorDyeDataTable", "CharacterDataTable", "CharacterPreviewDataTable",
        "CharacterStatusDataTable", "CharacterTitleDataTable", "CharacterWingCollectionDataTable", "ChannelBuffDataTable",
        "ClientConfigDataTable", "CommonConfigDataTable", "ConflictDataTable", "ContentLimitDataTable", "ContentsLinkDataTable",
        "ControllableObjectDataTable", "CostumeColorDataTable", "CostumeSeriesDataTable", "CostumeShopDisplayDataTable",
        "CraftConvertRewardDataTable", "CraftDataTable", "CraftTabDataTable", "CurrencyInfoDataTable", "CustomizeDataTable",
        "DailyGuideDataTable", "EffectDataTable", "EffectExpressionDataTable", "EmoticonDataTable", "ErrorMessageTable",
        "EventInfoDataTable", "EventInfoTimeDataTable", "ExchangeSealItemDataTable", "FieldBossRewardDataTable", "FieldBossRuleDataTable",
        "FieldBossTimeDataTable", "FieldDisplayDataTable", "FieldPointDataTable", "ForbiddenKeywordDataTable", "ForumDataTable",
        "GachaDisplayRuleDataTable", "GrowAssignmentDataTable", "GuildAttendanceRewardDataTable", "GuildBuffDataTable",
        "GuildDonationDataTable", "GuildDonationRewardDataTable", "GuildLevelDataTable", "GuildRankWeeklyRewardAddDataTable", "GuildRecruitAreaDataTable",
        "GuildWarRewardDataTable", "GuildWarRoundDataTable", "GuildWarRuleDataTable", "GuildWarSeasonBundleDataTable",
        "GuildWarSeasonBundleGradeDataTable", "GuildWarSeasonBundleRewardDataTable", "GuildWarSeasonDataTable",
        "GuildWarTimeTableDataTable", "ShopConditionalPackageDataTable", "HelpDataTable", "IndunAccrueRewardDataTable",
        "IndunRuleDataTable", "IndunRuleTowerBuffTable", "ItemAttributeCollectionDataTable", "ItemAttributeCostAddDataTable",
        "ItemAttributeCostDataTable", "ItemAttributeOptionLevelDataTable", "ItemAttributeRateGroupDataTable", "ItemCombineLimitDataTable",
        "ItemDecompositionDataTable", "ItemGrowCostDataTable", "ItemLevelDataTable", "ItemLevelUpCostAddDataTable",
        "ItemLevelUpCostDataTable", "ItemOptionDataTable", "ItemOptionRandomDataTable", "ItemOverLevelFactorDataTable",
        "ItemPolishDataTable", "ItemSetDataTable", "ItemSlotPresetDataTable", "ItemTierDataTable", "ItemUseLimitDataTable",
        "ItemChangeRandomOptionCostDataTable", "ItemFilterDataTable", "LimitConditionDataTable", "LinkToContentsDataTable",
        "LoadingToolTipDataTable", "LoadingViewInfoDataTable", "MainMenuCategoryDataTable", "MapAnnounceTable", "MarketSearchDataTable",
        "MissionDataTable", "MobMessageDataTable", "MovieSceneDataTable", "NPCDataTable", "NpcMessageDataTable", "PartyRuleDataTable",
        "PetDataTable", "PetSetDataTable", "PkMessageDataTable", "PlayingTimeRewardItemDataTable", "PlazaFeastDataTable",
        "PlazaNewsDataTable", "PlazaYesterdayNewsDataTable", "PresetContentsNameDataTable", "QuestGroupDataTable", "RankDataTable",
        "RankRewardDataTable", "RankTotalDataTable", "RealmColorDataTable", "RealmDataTable", "ReputationDataTable",
        "RuneDataTable", "SceneDataTable", "ShopCashPriceInfoDataTable", "ShopDisplayDataTable", "ShopDisplayTabDataTable",
        "ShopExceptionInfoDataTable", "ShopGrowthPackageDataTable", "ShopItemKeyDataTable", "ShopPriceIncrementDataTable",
        "ShopProductAdditionalDataTable", "ShopProductDataTable", "ShopQuestPackageDataTable", "ShopUltimatePackageDataTable",
        "ShopWeeksPackageDataTable", "SiegeActiveDataTable", "SiegeActiveLevelUpCostDataTable", "SiegeActiveLevelUpDataTable",
        "SiegeControllableObjectActivateDataTable", "SiegeDataTable", "SiegeLevelUpDataTable", "SiegeRealmDataTable",
        "SiegeSpecializeDataTable", "SiegeSpecializeLevelDataTable", "SiegeTimeTableDataTable", "SkillOptionDataTable",
        "SkillOptionResetDataTable", "SpecializeDataTable", "StatusDataTable", "StoredMailInfoDataTable", "StoryChapterDataTable",
        "StoryEpisodeDataTable", "TargetorDataTable", "UserAppearanceMonsterDataTable", "VigorDataTable", "WeekDayDungeonRuleDataTable",
        "WikiDataTable", "SiegeSkirmishTimeTableDataTable", "SiegeSkirmishSpecializeDataTable", "SiegeSkirmishRuleDataTable",
        "EventDungeonDisplayDataTable", "EventDungeonRuleDataTable", "EventItemBuffDataTable", "GenocideDungeonRewardDataTable",
        "CharacterSlotStatusDataTable", "CharacterInfoDataTable", "MoonstoneBonusEnchantDataTable",
        "MoonstoneCompletionDataTable", "MoonstoneCompletionCostDataTable", "MoonstoneCompletionAddLinkmapDataTable",
        "MoonstoneCompletionAddDataTable", "MoonstoneGrowCostDataTable", "MoonstoneMapLinkDataTable", "MoonstoneOptionDataTable",
        "MoonstonePageDataTable", "MoonstoneSlotDataTable", "SpecialMissionGroupDataTable", "TownTimeRewardDataTable",
        "DimensionRaidRuleDataTable", "MobPhaseEntryDataTable", "CharacterAwakenDataTable", "AwakenTransformationDataTable",
        "ShowContentPopupDataTable", "SoulItemEnchantEffectDataTable", "SoulItemEnchantDataTable", "SoulItemEnchantOptionDataTable",
        "SoulSphereSlotDataTable", "SoulSphereLevelDataTable", "SoulSphereSlotEnchantDataTable", "SeasonEventDataTable",
        "EventBingoDataTable",
    ];

    /// <summary>Every table is loaded. Cleared when the player changes the language, whose tables are then loaded anew.</summary>
    public static bool IsLoadedSuccessfully { get; set; }

    /// <summary>What stopped a load beside the frames; one on the main thread throws it.</summary>
    public static Exception? LoadFailure { get; private set; }

    /// <summary>
    /// Loads all tables; a faulty one stops the load and leaves <see cref="IsLoadedSuccessfully"/> as it was. A load beside the
    /// frames has ended when that is true, or <see cref="LoadFailure"/> is there.
    /// </summary>
    /// <param name="multiThreadCheckBehaviour">Waits for the end of a load beside the frames.</param>
    public static void LoadPool(bool usingMultiThread, Component? multiThreadCheckBehaviour)
    {
        // Comes before the first LoadPool call on either path, so that no on-demand table is
        // dropped halfway through a load that has begun to use it.
        ForgetTablesOnDemand();
        // These run to their end on the calling thread before a loader exists, so the workers find
        // them filled. An exception from one leaves this method at once, with IsLoadedSuccessfully
        // and LoadFailure as they were.
        foreach (var table in Tables(FirstTables))
            table.LoadPool();

        if (Main_Intro.UseTool)
        {
            // One after the other on this thread, whatever usingMultiThread says.
            foreach (var table in Tables(ToolTables))
                table.LoadPool();
            // This path touches neither IsLoadedSuccessfully nor LoadFailure and starts no
            // routine; its tables are loaded when the call returns.
            return;
        }

        // Both lists are resolved here on the calling thread, so the instance properties have been
        // read before a worker starts, and the workers only call LoadPool on finished references.
        var loader = new TableLoader(Tables(MainThreadTables), Tables(PooledTables), usingMultiThread);
        // A failure left from an earlier load would otherwise be taken for the end of this one.
        LoadFailure = null;
        // Cleared only for a load beside the frames: this call returns before that load ends, and
        // a true left from the last one would look like its success. A load on the main thread
        // keeps the old value until it has finished.
        if (usingMultiThread)
            IsLoadedSuccessfully = false;
        // With workers this returns while tables are still loading. Without them it returns when
        // the last table is loaded, or throws past the line below that sets the flag.
        loader.Load();
        // The component runs the routine that watches the loader, so it must not be null when
        // usingMultiThread is true; otherwise null will do.
        if (usingMultiThread)
            multiThreadCheckBehaviour!.StartRoutine(CheckTableLoaderDone(loader));
        else
            IsLoadedSuccessfully = true;
    }

    /// <summary>
    /// Compares the bare class name, without its namespace, with the lists of a full load.
    /// ToolTables needs no look, since each of its names also stands in MainThreadTables or
    /// PooledTables.
    /// </summary>
    public static bool IsInLoadList(Type table) =>
        FirstTables.Contains(table.Name) || MainThreadTables.Contains(table.Name) || PooledTables.Contains(table.Name);

    /// <summary>
    /// Copies the loader's outcome into the static properties once it is done. Until this has run,
    /// callers see neither success nor failure, even if the loader itself has ended.
    /// </summary>
    public static IEnumerator CheckTableLoaderDone(TableLoader tableLoader)
    {
        // Yields once before the first look at IsDone, so the outcome is never published in the
        // routine's first step.
        do
            yield return null;
        while (!tableLoader.IsDone);

        // The failure is set before the flag, and the flag is raised only when there is none.
        // After a failed load it stays at the false that LoadPool gave it.
        LoadFailure = tableLoader.Failure;
        if (LoadFailure is null)
            IsLoadedSuccessfully = true;
    }

    /// <summary>They may hold the texts of another language, or rows of before an update.</summary>
    private static void ForgetTablesOnDemand()
    {
        // Finds the marked classes by going through the types of the assembly that holds ITable.
        // DropInstance is a static method of the Singleton base, which a search on the derived
        // class finds only with FlattenHierarchy. A marked class that lacks the method ends the
        // load here with a NullReferenceException.
        foreach (var table in typeof(ITable).Assembly.GetTypes().Where(static type => type.IsDefined(typeof(LoadedOnDemandAttribute))))
            table.GetMethod(nameof(Singleton<>.DropInstance), BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy)!.Invoke(null, null);
    }

    /// <summary>The table of each name that the program has.</summary>
    private static ITable[] Tables(string[] names) => [.. names.Select(Table).OfType<ITable>()];

    /// <summary>
    /// Gives null when the program has no class of the name; OfType in Tables then drops it, so a
    /// list may name tables that do not exist.
    /// </summary>
    private static ITable? Table(string name)
    {
        var program = typeof(ITable).Assembly;
        // The global namespace comes first: "PetDataTable" is tried as it stands and then as
        // "Brask.DataTypes.PetDataTable". If both exist, the global one is taken.
        var type = program.GetType(name) ?? program.GetType($"{nameof(Brask)}.{nameof(DataTypes)}.{name}");
        // FlattenHierarchy lets the property be inherited from a base class. A class that is found
        // but has no such property, or is no ITable, throws here instead of being skipped.
        return (ITable?)type?.GetProperty("instance", BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy)!.GetValue(null);
    }
}
