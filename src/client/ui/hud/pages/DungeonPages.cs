/*
 * Builds the play screens of dungeons, raids and sanctums. OnOpen of each page calls the base and
 * then requests its HUD screens, either at once through Now or with a callback through Later. The
 * party raid, dimension raid and guild dungeon pages also keep some screens in a static
 * UICollection: the callbacks fill it as the screens arrive, and OnClose empties it. Their
 * IsPlaying decides at that moment whether the button screen is shown. The genocide page instead
 * uses its callback to move the quest and party list.
 */
using Brask.UI;

/// <summary>The play screen of dungeons.</summary>
public sealed class UIPage_InGameDungeon : UIPage_InGame
{
    protected override void OnOpen()
    {
        base.OnOpen();
        Later<UI_PlayButtonSystem>();
        Later<UI_BattleStatus>();
        Later<UI_DeviceStatus>();
        LaterTargetStates();
        Later<UI_Gauge_PlayMonster>();
        Later<UI_DamageManager>();
        Later<UI_AlarmManager>();
        Now<UI_PlayActionButtons>();
    }
}

/// <summary>The play screen of party raids.</summary>
public class UIPage_InGameDungeonPartyRaid : UIPage_InGame
{
    /// <summary>The screens that the raid switches. They may be left from an earlier scene: ask whether they exist.</summary>
    public static class UICollection
    {
        /// <summary>
        /// Null until the callback in OnOpen has stored the screen, and null again after OnClose,
        /// so a reader has to check for both null and existence.
        /// </summary>
        public static UI_DungeonPartyRaidRadar? Radar { get; set; }
        public static UI_BattleStatus? BattleStatus { get; set; }
        public static UI_PlayButtonSystem? PlayButtonSystem { get; set; }

        /// <summary>
        /// Static references outlive the page, so they are dropped together here. A property added
        /// to this class has to be added on both sides of the assignment.
        /// </summary>
        public static void Clear() => (Radar, BattleStatus, PlayButtonSystem) = (null, null, null);
    }

    /// <summary>
    /// Evaluated inside the callback, when the button screen arrives. A raid that starts while the
    /// screen is loading is therefore seen as playing.
    /// </summary>
    private static bool IsPlaying => FieldManager.instance.PartyRaidController.FieldState == FIELD_STATE.PARTY_RAID_PLAY;

    protected override void OnOpen()
    {
        base.OnOpen();
        Now<UI_PlayActionButtons>();
        Later<UI_Gauge_PlayMonster>();
        Later<UI_DeviceStatus>();
        Later<UI_AlarmManager>();
        Later<UI_DamageManager>();
        LaterTargetStates();
        // The callbacks are static and capture no page; they reach the collection because it is
        // static too.
        Later<UI_BattleStatus>(static (_, screen) => UICollection.BattleStatus = WithPartyRanking(screen));
        // "as" stores null if the loaded screen is of another type, where a cast would throw.
        Later<UI_DungeonPartyRaidRadar>(static (_, screen) => UICollection.Radar = screen as UI_DungeonPartyRaidRadar);
        Later<UI_PlayButtonSystem>(static (_, screen) => UICollection.PlayButtonSystem = ShownIf(screen, IsPlaying));
    }

    protected override void OnClose()
    {
        base.OnClose();
        // UIPage_InGameEternalSanctum_Guild inherits this method and OnOpen, so it fills and
        // empties the same collection and asks the same party raid controller.
        UICollection.Clear();
    }
}

/// <summary>The play screen of a guild's eternal sanctum: that of a party raid.</summary>
public sealed class UIPage_InGameEternalSanctum_Guild : UIPage_InGameDungeonPartyRaid;

/// <summary>The play screen of the eternal sanctum.</summary>
public sealed class UIPage_InGameEternalSanctum : UIPage_InGame
{
    /// <summary>
    /// Unlike its guild variant, this page keeps no references and requests UI_BattleStatus without
    /// the party ranking.
    /// </summary>
    protected override void OnOpen()
    {
        base.OnOpen();
        Now<UI_PlayActionButtons>();
        Later<UI_PlayButtonSystem>();
        LaterTargetStates();
        Later<UI_Gauge_PlayMonster>();
        Later<UI_AlarmManager>();
        Later<UI_DamageManager>();
        Later<UI_BattleStatus>();
        Later<UI_DeviceStatus>();
        Later<UI_MapChaseIndicator>();
    }
}

/// <summary>The play screen of dimension raids.</summary>
public sealed class UIPage_InGameDimensionRaid : UIPage_InGame
{
    /// <summary>The screens that the raid switches. They may be left from an earlier scene: ask whether they exist.</summary>
    public static class UICollection
    {
        /// <summary>
        /// A collection of its own, separate from the party raid's despite the equal names: code
        /// that switches screens has to use the one of the page that is open.
        /// </summary>
        public static UI_BattleStatus? BattleStatus { get; set; }
        public static UI_PlayButtonSystem? PlayButtonSystem { get; set; }

        public static void Clear() => (BattleStatus, PlayButtonSystem) = (null, null);
    }

    /// <summary>
    /// Only the Play state counts. In every other state ShownIf gets false when the button screen
    /// arrives.
    /// </summary>
    private static bool IsPlaying => DimensionRaidManager.instance.CurrentRaidState.Value == DimensionRaidManager.RaidStates.Play;

    protected override void OnOpen()
    {
        base.OnOpen();
        Now<UI_PlayActionButtons>();
        Later<UI_Gauge_PlayMonster>();
        Later<UI_DeviceStatus>();
        Later<UI_AlarmManager>();
        Later<UI_DamageManager>();
        LaterTargetStates();
        Later<UI_BattleStatus>(static (_, screen) => UICollection.BattleStatus = WithPartyRanking(screen));
        Later<UI_PlayButtonSystem>(static (_, screen) => UICollection.PlayButtonSystem = ShownIf(screen, IsPlaying));
        // Not kept in UICollection, so code that goes through the collection cannot reach this
        // radar.
        Later<UI_DimensionRaidRadar>();
        QuestManager.instance.LoadUIForBattleScene();
    }

    protected override void OnClose()
    {
        base.OnClose();
        UICollection.Clear();
    }
}

/// <summary>The play screen of genocide dungeons.</summary>
public sealed class UIPage_InGameGenocideDungeon : UIPage_InGame
{
    /// <summary>
    /// Added to the height the list already has, not set as its height.
    /// </summary>
    private const float GENOCIDEQUESTPARTYLISTPOSITIONY = 70;

    protected override void OnOpen()
    {
        base.OnOpen();
        Later<UI_PlayButtonSystem>();
        LaterTargetStates();
        Later<UI_Gauge_PlayMonster>();
        Later<UI_AlarmManager>();
        Later<UI_DamageManager>(DamageManagerAsyncCompleted);
        Later<UI_BattleStatus>();
        Later<UI_DeviceStatus>();
        Later<UI_MapChaseIndicator>();
        Later<UI_GenocideGungeonGauge>("UI_GenocideDungeon_Gauge");
        Now<UI_PlayActionButtons>();
        // Tab and position are changed in the callback because both need the loaded list.
        Later<UI_QuestPartyList>(OnQuestListLoaded);
    }

    private static void OnQuestListLoaded(string path, UIBase obj)
    {
        // The pattern also fails for null, so a list that did not load is skipped without an
        // error.
        if (obj is not UI_QuestPartyList list)
            return;

        // The squad tab is chosen only if there is a squad to show; otherwise the list opens on
        // the quests.
        list.SelectTab(PartyManager.instance.CanShowPlayerSquadList ? UI_QuestPartyList.TabType.Squad : UI_QuestPartyList.TabType.Quest);
        // A relative move: a list at height 10 ends at 80. It must run once for each loaded list,
        // as a second run would lift it by another 70.
        list.Owner.LocalPosition += new System.Numerics.Vector3(0, GENOCIDEQUESTPARTYLISTPOSITIONY, 0);
        // Without the tabs, its comrades would stand on the player's own states.
        list.m_UISquadList.rectTransform.Place -= new System.Numerics.Vector2(0, 36);
    }
}

/// <summary>The play screen of guild dungeons.</summary>
public sealed class UIPage_InGameGuildDungeon : UIPage_InGame
{
    /// <summary>The screens that the raid switches. They may be left from an earlier scene: ask whether they exist.</summary>
    public static class UICollection
    {
        /// <summary>
        /// Holds the same two kinds of screen as the dimension raid's collection, but is filled and
        /// emptied by this page only.
        /// </summary>
        public static UI_BattleStatus? BattleStatus { get; set; }
        public static UI_PlayButtonSystem? PlayButtonSystem { get; set; }

        public static void Clear() => (BattleStatus, PlayButtonSystem) = (null, null);
    }

    /// <summary>
    /// The controller answers directly here; the other two raid pages compare a state.
    /// </summary>
    private static bool IsPlaying => FieldManager.instance.GuildDungeonController.IsPlaying;

    protected override void OnOpen()
    {
        base.OnOpen();
        Now<UI_PlayActionButtons>();
        Later<UI_Gauge_PlayMonster>();
        Later<UI_DeviceStatus>();
        Later<UI_AlarmManager>();
        Later<UI_DamageManager>();
        LaterTargetStates();
        Later<UI_BattleStatus>(static (_, screen) => UICollection.BattleStatus = WithPartyRanking(screen));
        Later<UI_PlayButtonSystem>(static (_, screen) => UICollection.PlayButtonSystem = ShownIf(screen, IsPlaying));
        // The party raid's radar type is used again, but it is stored neither here nor in
        // UIPage_InGameDungeonPartyRaid.UICollection, whose Radar is set only by that page.
        Later<UI_DungeonPartyRaidRadar>();
    }

    protected override void OnClose()
    {
        base.OnClose();
        // Drops the references, so the next guild dungeon starts with an empty collection until
        // its own screens arrive.
        UICollection.Clear();
    }
}
