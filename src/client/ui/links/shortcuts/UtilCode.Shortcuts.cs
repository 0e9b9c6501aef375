/*
 * Turns the action of a goal into something the player sees: a notice, an item growth window, the
 * field map or a content page. ExcuteShortcut is the way in and tries these in a fixed order. The
 * methods ending in Way open nothing themselves: each returns an action, or null for a goal it
 * does not know, and the first one found is run. Small builders such as Page, Notice, IfOpen and
 * IfFree make these actions and wrap them in checks. Many cases are ranges over CONTENTS_ACTION,
 * so they depend on the numeric order of its members.
 */
using Engine;
using static CONTENTS_ACTION;

// From the goal of a mission, an achievement or a guide to the place where it can be worked on.
public static partial class UtilCode
{
    /// <summary>
    /// Read anew at each use, so an action built earlier still sees the links as they are when it
    /// runs.
    /// </summary>
    private static LinkToContentsInfomation Links => UserDataStorage.LinkToContentsInfo.Value;
    private static UIPageController PageStack => UIManager.instance.PageController;

    /// <summary>A goal without such a place is explained in a notice; some lead nowhere.</summary>
    /// <param name="RefMapIndex">Below 1 for a goal that names no map.</param>
    public static void ExcuteShortcut(CONTENTS_ACTION GoalAction, int[] GoalRefList, int[] RefZoneIndexList, int RefMapIndex)
    {
        // Notices come first, so an action listed in NoticeFor does not reach the branches below,
        // even if one of them lists it too.
        if (NoticeFor(GoalAction) is { } notice)
            UI_BMessageBox.Show(notice);
        else if (GrowthFor(GoalAction) is var (devType, invenTab))
            Open_UIPage_Inventory(devType, invenTab);
        else if (GoalAction is KILL or (>= KILL_MOB and <= KILL_MOB_UNIQUE) or KILL_ENEMY_NPC)
            ShowOpenMapMessageBox(RefMapIndex, RefZoneIndexList);
        else
            (QuestWay(GoalAction, GoalRefList) ?? DungeonWay(GoalAction, GoalRefList, RefMapIndex) ?? WarWay(GoalAction) ?? ItemWay(GoalAction, GoalRefList) ?? OtherWay(GoalAction))?.Invoke();
    }

    /// <summary>
    /// Gives the text for goals that are only explained, and null for the rest, which sends
    /// ExcuteShortcut on to its next branch. A range takes in whatever has a number between its
    /// ends, so a new member of CONTENTS_ACTION placed there gets the same notice without any
    /// change here.
    /// </summary>
    private static TextEnum? NoticeFor(CONTENTS_ACTION action) => action switch
    {
        (>= CLEAR_ACHIEVE and <= CLEAR_FOREVER_ACHIEVE) or FIELD_BOSS_NEW_GRADE => TextEnum.msg_shortcut6,
        >= CLEAR_EVENT_ACHIEVE and <= CLEAR_EVENT_FOREVER_ACHIEVE => TextEnum.msg_shortcut11,
        CLEAR_MISSION => TextEnum.msg_shortcut7,
        CLEAR_EVENT_MISSION => TextEnum.msg_shortcut12,
        >= CLEAR_DIMENSION_RAID_DUNGEON and <= PLAY_DIMENSION_RAID_DUNGEON_RULE_INDEX => TextEnum.DIMENSIONRAID_AVHIEVE_GUIDE_BUTTON_TEXT,
        KILL_ENEMY => TextEnum.msg_mssion_220,
        GET_ITEM or GET_GOLD or GET_CASH or GET_MATERIAL or GET_EXP or GET_ITEMSET or GET_OPAL or RUNE_GET_TIER
            or (>= GET_EQUIP_ITEM and <= GET_EQUIP_ACC_ITEM) or GET_ATTRIBUTE_EQUIP_ITEM or MAX_LEVEL => TextEnum.msg_shortcut1,
        GET_HONOR or RUNE_GET or RUNE_GET_GRADE => TextEnum.msg_shortcut3,
        GET_EQUIP_SUBWEAPON_ITEM => TextEnum.msg_shortcut14,
        DEAD_COUNT => TextEnum.msg_shortcut4,
        RESERRUCT_COUNT => TextEnum.msg_shortcut5,
        LEVEL_UP or (>= MAX_ATTACK_POINT and <= MAX_HIT_POINT) or (>= EQUAL_LEVEL and <= EQUAL_HIT_POINT) => TextEnum.msg_shortcut2,
        ATTRIBUTE_DAMAGE_POINT => TextEnum.UI_Achieve_attribute_msg,
        _ => null,
    };

    /// <summary>
    /// Pairs the growth window with the tab number that ChangeCharacterInfoTab later hands to
    /// SelectTab. LEVELUP_ARMOR_ITEM, for example, gives (ItemLevelup, 1): the inventory opens,
    /// shows the level-up view and then selects tab 1. An action missing here gives null and goes
    /// on to the map and page branches.
    /// </summary>
    private static (ItemGrowTypes, int)? GrowthFor(CONTENTS_ACTION action) => action switch
    {
        (>= LEVELUP_EQUIP_ITEM and <= LEVELUP_WEAPON_ITEM) or LEVELUP_SUBWEAPON_ITEM => (ItemGrowTypes.ItemLevelup, 0),
        LEVELUP_ARMOR_ITEM => (ItemGrowTypes.ItemLevelup, 1),
        LEVELUP_ACC_ITEM => (ItemGrowTypes.ItemLevelup, 2),
        LEVELUP_WING_ITEM => (ItemGrowTypes.ItemLevelup, 5),
        (>= COMPISITE_EQUIP_ITEM and <= COMPOSITE_WEAPON_ITEM) or COMPOSITE_SUBWEAPON_ITEM => (ItemGrowTypes.ItemCompose, 0),
        COMPOSITE_ARMOR_ITEM => (ItemGrowTypes.ItemCompose, 1),
        COMPOSITE_ACC_ITEM => (ItemGrowTypes.ItemCompose, 2),
        (>= UPGRADE_EQUIP_ITEM and <= UPGRADE_WEAPON_ITEM) or UPGRADE_SUBWEAPON_ITEM => (ItemGrowTypes.ItemUpgrade, 0),
        UPGRADE_ARMOR_ITEM => (ItemGrowTypes.ItemUpgrade, 1),
        UPGRADE_ACC_ITEM => (ItemGrowTypes.ItemUpgrade, 2),
        (>= OVERLEVEL_EQUIP_ITEM and <= OVERLEVEL_WEAPON_ITEM) or OVERLEVEL_SUBWEAPON_ITEM => (ItemGrowTypes.ItemOverLevel, 0),
        OVERLEVEL_ARMOR_ITEM => (ItemGrowTypes.ItemOverLevel, 1),
        OVERLEVEL_ACC_ITEM => (ItemGrowTypes.ItemOverLevel, 2),
        (>= ENCHANT_EQUIP_ITEM and <= ENCHANT_WEAPON_ITEM) or ENCHANT_BACK_ITEM or ENCHANT_SUBWEAPON_ITEM => (ItemGrowTypes.ItemStrong, 0),
        ENCHANT_ARMOR_ITEM => (ItemGrowTypes.ItemStrong, 1),
        ENCHANT_ACC_ITEM => (ItemGrowTypes.ItemStrong, 2),
        ENCHANT_WING_ITEM => (ItemGrowTypes.ItemStrong, 3),
        DECOMPOSITION_SUBWEAPON_ITEM => (ItemGrowTypes.ItemDecomposition, 0),
        LEVELUP_ATTRIBUTE_ITEM or LEVELUP_ATTRIBUTE_WEAPON_ITEM => (ItemGrowTypes.ItemAttribute, 0),
        LEVELUP_ATTRIBUTE_ACC_ITEM => (ItemGrowTypes.ItemAttribute, 2),
        _ => null,
    };

    /// <summary>
    /// Covers the quest goals. CLEAR_QUEST and CLEAR_MAIN_QUEST follow the current main quest, the
    /// others open the quest page, and USE_TICKET_QUEST opens it without choosing a tab.
    /// </summary>
    private static Action? QuestWay(CONTENTS_ACTION action, int[] goals)
    {
        return action switch
        {
            CLEAR_QUEST or CLEAR_MAIN_QUEST => FollowMainQuest,
            CLEAR_SUB_QUEST or GET_EQUIP_WING_ITEM => Tab(UI_QuestPage.QuestPageType.General),
            CLEAR_REPEATABLE_QUEST => Tab(UI_QuestPage.QuestPageType.Repeat),
            CLEAR_DAILY_QUEST => Tab(UI_QuestPage.QuestPageType.Daily),
            CLEAR_EVENT_QUEST or CLEAR_EVENT_SUB_QUEST => Tab(UI_QuestPage.QuestPageType.Event),
            CLEAR_EVENT_REPEATABLE_QUEST => Tab(UI_QuestPage.QuestPageType.Event, UI_QuestBoard_Event.EVENT_MENU.REPEATABLE),
            CLEAR_EVENT_DAILY_QUEST => Tab(UI_QuestPage.QuestPageType.Event, UI_QuestBoard_Event.EVENT_MENU.DAILY),
            USE_TICKET_QUEST => Page<UIPage_Quest>(),
            _ => null,
        };

        // Builds the call without making it, and carries the goals along so that the page can
        // start at the first one. With goals [7], CLEAR_EVENT_DAILY_QUEST ends in QuestPageInitTab
        // with the Event tab, 7 and the DAILY menu. The Event tab still depends on the check there
        // for a running quest event.
        Action Tab(UI_QuestPage.QuestPageType tab, UI_QuestBoard_Event.EVENT_MENU menu = UI_QuestBoard_Event.EVENT_MENU.SUB) => () => QuestPageInitTab(tab, goals, menu);
    }

    /// <summary>
    /// Covers the dungeon goals. Most of the work lies in the openers, which do their own lock
    /// checks; IfOpen is added only where a page or request is used directly. The two attribute
    /// cases at the end also need an attribute: when AttributeOf finds none, their condition fails
    /// and the result is null, so no page opens from here.
    /// </summary>
    private static Action? DungeonWay(CONTENTS_ACTION action, int[] goals, int map) => action switch
    {
        (>= CLEAR_DUNGEON and <= CLEAR_DUNGEON_HELL) or USE_TICKET_DUNGEON_CLEAR or CLEAR_DUNGEON_TIME => () => OpenDungeonList(map),
        (>= CLEAR_ELITE_DUNGEON and <= ENTER_ELITE_DUNGEON) or USE_TICKET_ELITE_DUNGEON => () => OpenAttributeDungeonByMapIndex(map),
        CLEAR_PARTY_RAID_DUNGEON or CLEAR_PARTY_RAID_DUNGEON_MAPINDEX or ENTER_PARTY_RAID_DUNGEON or ENTER_SUPPORT_RAID_DUNGEON
            or ENTER_SUPPORT_RAID_DUNGEON_SPECIFIC => () => OpenDungeonPartyRaidListByMapIndex(map),
        ENTER_GUILD_DUNGEON or GUILD_DUNGEON_PLAY or GUILD_DUNGEON_CLEAR => () => OpenGuildDungeonList(map),
        CLEAR_GENOCIDE_DUNGEON or USE_TICKET_GENOCIDE_DUNGEON => OpenGenocideDungeon,
        USE_TICKET_HOLY_DUNGEON => OpenHolyDungeon,
        WEEKDAY_DUNGEON_PLAY or WEEKDAY_DUNGEON_CLEAR => IfOpen(E_CONTENT_TYPE.WEEKDAY_DUNGEON, static () => PacketFlow_SpecialDungeon.Send_CS_WeekDayDungeonInfo()),
        ALL_ATTRIBUTE_DUNGEON_PLAY or ALL_ATTRIBUTE_DUNGEON_CLEAR => IndunManager.instance.OnClick_MenuEliteDungeon,
        TOWER_SINGLE_DUNGEON_PLAY or TOWER_SINGLE_DUNGEON_CLEAR or TOWER_GUILD_DUNGEON_PLAY or MAX_TOWER_SINGLE_DUNGEON_FLOOR_CLEAR =>
            IfOpen(E_CONTENT_TYPE.TOWER_SINGLE, Page<UIPage_EternalSanctum>()),
        ATTRIBUTE_RAID_DUNGEON_PLAY or ATTRIBUTE_RAID_DUNGEON_CLEAR when AttributeOf(goals) is { } attribute => () => OpenDungeonPartyRaidListByAttributeType(attribute),
        ATTRIBUTE_DUNGEON_PLAY or ATTRIBUTE_DUNGEON_CLEAR when AttributeOf(goals) is { } attribute => () => OpenAttributeDungeonByAttributeType(attribute),
        _ => null,
    };

    /// <summary>
    /// Covers the goals of wars and arenas. Where guards are nested, the outer one speaks first:
    /// for a guild war goal, IfFree checks the lock and a running search for a match, and only then
    /// does the player see either the guild page or the notice about having no guild. The siege
    /// cases read the action again to choose a tab: SIEGE_SHOP_BUY leads to Store, SIEGE_WAR_PLAY
    /// to Info.
    /// </summary>
    private static Action? WarWay(CONTENTS_ACTION action) => action switch
    {
        CLEAR_DUNGEON_QUEST or USE_TICKET_INFILTRATION or (>= INFILTRATION_PLAY and <= INFILTRATION_KILL) =>
            IfFree(E_CONTENT_TYPE.INFILTRATION, Page<UIPage_Infiltration>()),
        USE_TICKET_ARENA or (>= ARENA_PLAY and <= ARENA_NEW_LEAGUE) or (>= ARENA_PVP_NORMAL_PLAY and <= ARENA_PVP_WIN) =>
            ColosseumManager.instance.ArenaPvpModeController.GotoArenaPvpMenu,
        >= ARENA_COLOSSEUM_NORMAL_PLAY and <= ARENA_COLOSSEUM_WIN => ColosseumManager.instance.ArenaColosseumModeController.GotoArenaColosseumMenu,
        BATTLE_FIELD_KILL_BOSS =>
            IfOpen(E_CONTENT_TYPE.BATTLE_FIELD, static () => PageStack.Open<UIPage_InGameBattleFieldStage>(true, UIPageBase.UIPageType.UIPage_BattleField)),
        CONFLICT_PLAY or CONFLICT_WIN => GotoConflict,
        HOLY_WAR_PLAY or HOLY_WAR_WIN => OpenHolyWar,
        >= GUILD_WAR_WIN and <= GUILD_WAR_SUPPORT_COUNT => IfFree(E_CONTENT_TYPE.GUILD_WAR, IfInGuild(TextEnum.GUILDWAR_UI_61, OpenGuildWar)),
        >= SIEGE_WAR_PLAY and <= SIEGE_SHOP_BUY_COUNT => IfFree(E_CONTENT_TYPE.SIEGE_WAR, IfInGuild(
            TextEnum.Siege_OutGame_Message88, () => OpenSiege(action is SIEGE_SHOP_BUY or SIEGE_SHOP_BUY_COUNT ? UI_CastleWar.TabType.Store : UI_CastleWar.TabType.Info))),
        >= SIEGE_SKIRMISH_PLAY and <= SIEGE_WAR_POINT_DONATION => IfOpen(E_CONTENT_TYPE.SIEGE_SKIRMISH, () => OpenSiegeSupport(action == SIEGE_WAR_POINT_DONATION)),
        _ => null,
    };

    /// <summary>
    /// Covers the goals of using, buying and making items. Arms are tried from the top, so the
    /// ranges for one specific item must stay above the wider craft ranges wherever their numbers
    /// overlap; otherwise the item would be lost and only the general page would open. The specific
    /// ones pass on the first goal: [512] passes 512, and an empty list passes 0. The soul item
    /// goals open no page, only a notice, and that only if their content is open.
    /// </summary>
    private static Action? ItemWay(CONTENTS_ACTION action, int[] goals) => action switch
    {
        USE_ITEM or (>= EQUIP_EQUIP_ITEM and <= EQUIP_SUBWEAPON_ITEM) or MIN_EQUIP_ITEM_COUNT => Page<UIPage_Inventory>(),
        USE_GOLD or USE_CASH or USE_OPAL or USE_EMERALD => static () => PageStack.TryOpen<UIPage_Shop>(out _),
        SHOP_BUY_ITEM or (>= SHOP_BUY_EQUIP_ITEM and <= SHOP_BUY_ACC_ITEM) or SHOP_BUY_SUBWEAPON_ITEM => static () => ShopManager.instance.GotoBuyEquip(),
        RUNE_REINFORCE_COUNT or (>= RUNE_RELIC_COMPLETE_1 and <= RUNE_RELIC_COMPLETE_3) or RUNE_REINFORCE_MAX => IfOpen(E_CONTENT_TYPE.RUNE, Page<UIPage_Rune>()),
        >= CRAFT_SPECIFIC_ITEM_COMPLETE and <= CRAFT_SPECIFIC_ITEM_FAIL => () => Links.Call(ContentsLinks.CRAFT, null, goals.FirstOrDefault(), false),
        >= CRAFT_ITEM_COMPLETE and <= CRAFT_SPECIFIC_SUB_TYPE_ITEM_FAIL => IfOpen(E_CONTENT_TYPE.CRAFT, Page<UIPage_Craft>()),
        >= CRAFT_CONVERTING_SPECIFIC_ITEM_COMPLETE and <= CRAFT_CONVERTING_SPECIFIC_ITEM_FAIL => () => Links.Call(ContentsLinks.ANCIENTCRAFT, null, goals.FirstOrDefault(), false),
        >= CRAFT_CONVERTING_ITEM_COMPLETE and <= CRAFT_CONVERTING_SPECIFIC_SUB_TYPE_ITEM_FAIL => static () => Links.Call(ContentsLinks.ANCIENTCRAFT, null, 0, false),
        >= MOONSTONE_GROW_COMPLETION_COUNT and <= MOONSTONE_GROW_UPGRADE_FAIL_COUNT => IfOpen(E_CONTENT_TYPE.MOONSTONE, () => MoonstoneManager.ExecuteShortcutImpl(action)),
        GET_SOUL_ITEM => IfOpen(E_CONTENT_TYPE.SOUL_ITEM_INVENTORY, Notice(TextEnum.AWAKEN_SOUL_ITEM_MSG_77)),
        ENCHANT_SOUL_ITEM_TRY => IfOpen(E_CONTENT_TYPE.SOUL_ITEM_ENCHANT, Notice(TextEnum.AWAKEN_SOUL_ITEM_MSG_68)),
        ENCHANT_SOUL_SPHERE => IfOpen(E_CONTENT_TYPE.SOUL_ITEM_INVENTORY, Notice(TextEnum.AWAKEN_SOUL_ITEM_MSG_68)),
        _ => null,
    };

    /// <summary>
    /// Comes last and takes what is left. Pet goals are recognised in the default arm by plain
    /// numbers instead of names: 30303 still counts, 30304 does not. If the members of
    /// CONTENTS_ACTION are renumbered, the ranges in IsPetGoal must be changed by hand, as the
    /// compiler will not notice.
    /// </summary>
    private static Action? OtherWay(CONTENTS_ACTION action) => action switch
    {
        GET_TITLE => static () => UIManager.instance.GetOrNewAsync<UI_CharacterBattleInfo>(null),
        ENTER_AREA or GET_TOWN_BUFF_COUNT => static () => UI_FieldMap_Popup.Show(static map => map.SelectMapType(UI_FieldMap_Popup.TabMapTypes.World)),
        FRIEND_NUM => Page<UIPage_Friend>(),
        ACCOUNT_LINK => OpenAccountOptions,
        RANK_NO or RANK_PERCENT => Page<UIPage_Ranking>(),
        EQUAL_CHARACTER_INDEX => IfOpen(E_CONTENT_TYPE.AWAKEN, Page<UIPage_Awaken>()),
        _ => IsPetGoal(action) ? IfOpen(E_CONTENT_TYPE.PET, Page<UIPage_Pet>()) : null,
    };

    /// <summary>Getting pets, growing them, and getting, levelling and upgrading their gear.</summary>
    private static bool IsPetGoal(CONTENTS_ACTION action) =>
        (int)action is (>= 30300 and <= 30303) or (>= 30400 and <= 30402) or (>= 50800 and <= 50804) or (>= 50900 and <= 50904) or (>= 51000 and <= 51004);

    /// <summary>
    /// Looks up the first goal in the attribute table and ignores the others. An empty list or an
    /// index without a row gives null, which makes DungeonWay skip its attribute cases.
    /// </summary>
    private static E_ATTRIBUTE_OPTION_TYPE? AttributeOf(int[] goals) =>
        goals is [var index, ..] ? (E_ATTRIBUTE_OPTION_TYPE?)AttributeInfoDataTable.instance.GetItemFromPool(index)?.AttributeType : null;

    /// <summary>
    /// Gives an action that opens the page when run, so it can be wrapped in the guards below.
    /// </summary>
    private static Action Page<T>() where T : UIPageBase, new() => static () => PageStack.Open<T>();

    private static Action Notice(TextEnum text) => () => UI_BMessageBox.Show(text);

    /// <summary>
    /// The lock is checked when the action runs, not when it is built. Building one for locked
    /// content therefore has no effect.
    /// </summary>
    private static Action IfOpen(E_CONTENT_TYPE content, Action way) => () =>
    {
        if (!Links.IsContentLocked(content))
            way();
    };

    /// <summary>
    /// Like IfOpen, but through MayEnter, so a running search for a match stops it too.
    /// </summary>
    private static Action IfFree(E_CONTENT_TYPE content, Action way) => () =>
    {
        if (MayEnter(content))
            way();
    };

    /// <summary>
    /// Unlike the two guards above, this one decides while the action is being built. That is good
    /// enough here because ExcuteShortcut runs the action right away; one kept for later would not
    /// notice that the player had joined or left a guild.
    /// </summary>
    private static Action IfInGuild(TextEnum otherwise, Action way) => UserDataStorage.GuildInfo.Value.IsJoinedGuild() ? way : Notice(otherwise);

    /// <summary>Once the story is over, the other quests count for the goal.</summary>
    private static void FollowMainQuest()
    {
        if (QuestManager.instance.CurMainQuest is null)
        {
            // No goal is passed on, so the page gets 0 as its entry and opens on the General tab.
            QuestPageInitTab(UI_QuestPage.QuestPageType.General, [], UI_QuestBoard_Event.EVENT_MENU.SUB);
            return;
        }

        QuestManager.instance.ClickMainQuest();
        // Goes back without looking at which windows are open, unlike HideRelativeWindows.
        PageStack.BackTo(1);
    }

    private static void OpenGuildWar()
    {
        // Set before the page opens, so that it already holds during the opening. The page is the
        // same one that OpenGuildDungeonList uses with a flag of its own.
        GuildWarManager.instance.OpenGuildWarPage = true;
        PageStack.Open<UIPage_Guild>();
    }

    private static void OpenSiege(UI_CastleWar.TabType tab)
    {
        // The tab is static, so it is written on each call before the page opens; otherwise the
        // choice of an earlier goal would still stand.
        UIPage_CastleWar.TabType = tab;
        PageStack.Open<UIPage_CastleWar>();
    }

    private static void OpenSiegeSupport(bool isDonation)
    {
        // Only a donation goal leads to Donate; all others in the skirmish range lead to Battle.
        // As in OpenSiege, the static tab is set before the screen is called up.
        UIPage_CastleWar.SurpportTabType = isDonation ? UI_CastleWar.SurpportTabType.Donate : UI_CastleWar.SurpportTabType.Battle;
        Links.Call(ContentsLinks.SIEGE_SKIRMISH, null, -1, false);
    }

    /// <summary>
    /// The screen is loaded asynchronously, so the account section can only be chosen in the
    /// callback. The screen lock is tied to the same load.
    /// </summary>
    private static void OpenAccountOptions() =>
        UIManager.instance.NewAsync<UI_Configuration>(UI_ScreenLock.UntilLoaded(ScreenLockKeys.OPEN_OPTION, OnLoadCompleteOptionSystem));

    /// <summary>
    /// The cast relies on being used only for the load of UI_Configuration above; any other screen
    /// would make it throw.
    /// </summary>
    private static void OnLoadCompleteOptionSystem(string path, UIBase screen) => ((UI_Configuration)screen).m_lastConfigType = UI_Configuration.ConfigType.Account;
}
