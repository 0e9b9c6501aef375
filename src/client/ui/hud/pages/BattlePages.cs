/*
 * Builds the play screens of duels, battlefields, wars and sieges. Each page overrides OnOpen,
 * lets the base page open first and then requests its set of HUD screens. Now returns the screen,
 * so the page can go on working with it, while Later takes a callback for whatever has to be done
 * once the screen has arrived. All pages request UI_PlayActionButtons through Now; they differ in
 * radars, gauges, party list and the options passed along.
 */
using Brask.UI;
using Brask.UI.BattleRadar;
using Engine;

/// <summary>The play screen of a duel.</summary>
public sealed class UIPage_InGameArenaPvp : UIPage_InGame
{
    /// <summary>
    /// Both arena pages replace the inherited fade; the other pages here keep it.
    /// </summary>
    public override UIFadeType OpenFade => UIFadeType.None;

    protected override void OnOpen()
    {
        base.OnOpen();
        // Only the duel sets a sound mode here. It is also the one page of this group that
        // requests neither target states nor UI_BattleStatus.
        SoundManager.instance.StartMode(SoundManager.SnapshotType.Default, 0.5f, SoundManager.ApplyType.Force);
        Later<UI_PlayButtonSystem>();
        Later<UI_Gauge_PlayMonster>();
        Later<UI_AlarmManager>();
        Later<UI_DamageManager>();
        Later<UI_DeviceStatus>();
        Later<UI_MapChaseIndicator>();
        Now<UI_PlayActionButtons>();
    }
}

/// <summary>The play screen of the colosseum.</summary>
public sealed class UIPage_InGameArenaColosseum : UIPage_InGame
{
    public override UIFadeType OpenFade => UIFadeType.None;

    protected override void OnOpen()
    {
        base.OnOpen();
        // Requested with Now, unlike on the other pages here, because this method needs the screen
        // itself: its top right group is hidden at the end, provided the screen exists.
        var buttons = Now<UI_PlayButtonSystem>();
        LaterTargetStates();
        Later<UI_Gauge_PlayMonster>();
        Later<UI_AlarmManager>();
        Later<UI_DamageManager>(DamageManagerAsyncCompleted);
        Later<UI_BattleStatus>();
        Later<UI_DeviceStatus>();
        // The indicator is loaded but switched off as soon as it arrives, so it is present without
        // being seen.
        Later<UI_MapChaseIndicator>(static (_, screen) => screen.SetActiveObject(false));
        Now<UI_PlayActionButtons>();
        if (buttons.Exists())
            buttons.HideTopRightGroup();
    }
}

/// <summary>The play screen of battlefields.</summary>
public sealed class UIPage_InGameBattleField : UIPage_InGame
{
    protected override void OnOpen()
    {
        base.OnOpen();
        // Now makes the slot pad available at once for its battlefield skill button. "is var" only
        // names the result, and Exists guards against a missing screen.
        if (Now<UI_PlayActionButtons>() is var actions && actions.Exists())
            actions.UIActionSlotPad.ActiveBattleFieldAttributeSkillButton();
        Later<UI_PlayButtonSystem>();
        LaterTargetStates();
        Later<UI_Gauge_PlayMonster>();
        Later<UI_AlarmManager>();
        Later<UI_DamageManager>();
        Later<UI_BattleStatus>();
        Later<UI_DeviceStatus>();
        Later<UI_MapChaseIndicator>();
        // This screen is requested by an explicit path with a subfolder; most calls name only the
        // type.
        Later<UI_BattleField_Chase>("BattleField/UI_BattleField_Chase");
        // The callback receives the general screen type, so Show needs the cast, which throws if
        // another type was loaded.
        Later<UI_BattleField_TargetingGuide>(static (_, screen) => ((UI_BattleField_TargetingGuide)screen).Show());
        Later<UI_QuestPartyList>();
    }
}

/// <summary>The play screen of guild wars.</summary>
public sealed class UIPage_InGameGuildWar : UIPage_InGame
{
    protected override void OnOpen()
    {
        base.OnOpen();
        Now<UI_PlayActionButtons>();
        // Requested inactive: opening the page does not yet show the radar, and something else has
        // to switch it on.
        Now<UI_GuildWarRadar>(active: false);
        Later<UI_PlayButtonSystem>();
        LaterTargetStates();
        Later<UI_Gauge_PlayMonster>();
        Later<UI_AlarmManager>();
        Later<UI_DamageManager>();
        Later<UI_BattleStatus>();
        Later<UI_DeviceStatus>();
        Later<UI_MapChaseIndicator>();
        Later<UI_QuestPartyList>();
    }
}

/// <summary>The play screen of holy wars.</summary>
public sealed class UIPage_InGameHolyWar : UIPage_InGame
{
    protected override void OnOpen()
    {
        base.OnOpen();
        Later<UI_PlayButtonSystem>();
        LaterTargetStates();
        Later<UI_Gauge_PlayMonster>();
        Later<UI_AlarmManager>();
        // The inherited callback is passed here as in the colosseum, the visited siege field and
        // the skirmish; the remaining pages of this group request the same screen without it.
        Later<UI_DamageManager>(DamageManagerAsyncCompleted);
        Later<UI_BattleStatus>();
        Later<UI_DeviceStatus>();
        Later<UI_MapChaseIndicator>();
        Later<UI_HolyWar_ReviveTicket>();
        Later<UI_ConflictRadar_HolyWar>("Conflict/UI_Conflict_Radar_HolyWar");
        Now<UI_PlayActionButtons>();
        // The tab can be chosen only in the callback, since the list may not be there when Later
        // returns. The other pages with this list leave its tab alone.
        Later<UI_QuestPartyList>(static (_, screen) => ((UI_QuestPartyList)screen).SelectTab(UI_QuestPartyList.TabType.Squad));
    }
}

/// <summary>The play screen of sieges.</summary>
[CurrencyView]
[ShortcutView(ShortcutTypes.Exit)]
public sealed class UIPage_InGameSiegeWar : UIPage_InGame
{
    protected override void OnOpen()
    {
        base.OnOpen();
        Now<UI_PlayActionButtons>();
        // Radar and gauge are requested together but start differently: the radar hidden, the
        // gauge visible. The skirmish page does the same with its own pair.
        Now<UI_SiegeRadar>(active: false);
        Now<UI_SiegeGauge>(active: true);
        Later<UI_PlayButtonSystem>();
        LaterTargetStates();
        Later<UI_Gauge_PlayMonster>();
        Later<UI_AlarmManager>();
        Later<UI_DamageManager>();
        Later<UI_BattleStatus>();
        Later<UI_DeviceStatus>();
        Later<UI_MapChaseIndicator>();
        Later<UI_QuestPartyList>();
    }
}

/// <summary>The play screen of a besieged field.</summary>
[CurrencyView]
[ShortcutView(ShortcutTypes.Exit)]
public sealed class UIPage_InGameSiegeVisitField : UIPage_InGame
{
    /// <summary>
    /// Leaves out the siege radar, the gauge and the party list that UIPage_InGameSiegeWar
    /// requests.
    /// </summary>
    protected override void OnOpen()
    {
        base.OnOpen();
        Now<UI_PlayActionButtons>();
        LaterTargetStates();
        Later<UI_Gauge_PlayMonster>();
        Later<UI_BattleStatus>();
        Later<UI_DeviceStatus>();
        Later<UI_PlayButtonSystem>();
        Later<UI_MapChaseIndicator>();
        Later<UI_AlarmManager>();
        Later<UI_DamageManager>(DamageManagerAsyncCompleted);
    }
}

/// <summary>The play screen of skirmishes.</summary>
[CurrencyView]
[ShortcutView(ShortcutTypes.Exit)]
public sealed class UIPage_InGameSiegeSkirmishField : UIPage_InGame
{
    protected override void OnOpen()
    {
        base.OnOpen();
        Now<UI_PlayActionButtons>();
        // The skirmish has its own radar and gauge types, so code that looks for UI_SiegeRadar or
        // UI_SiegeGauge does not find these.
        Now<UI_SiegeSkirmish_Radar>(active: false);
        Now<UI_SiegeSkirmish_Gauge>(active: true);
        LaterTargetStates();
        Later<UI_Gauge_PlayMonster>();
        Later<UI_BattleStatus>();
        Later<UI_DeviceStatus>();
        Later<UI_PlayButtonSystem>();
        Later<UI_MapChaseIndicator>();
        Later<UI_AlarmManager>();
        Later<UI_DamageManager>(DamageManagerAsyncCompleted);
        Later<UI_QuestPartyList>();
    }
}
