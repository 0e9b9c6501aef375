/*
 * Runs the minimap corner of the play HUD, where the minimap, the conflict radar and the war
 * radars take turns, along with the buttons and timer around it. OnAwake wires the parts,
 * WhenEnabled follows events through WhileShown, and WhenStarted follows others through
 * WhileAlive. Several handlers are also called by hand with the present value, because an event
 * tells only of later changes. The radar handlers share one result, the active state of
 * m_TopRightGroup, so the order in which they run decides what is seen.
 */
using Brask.UI.BattleRadar;
using Engine;

namespace Brask.UI;

/// <summary>The buttons around the play field: shortcuts to the menus, automatic battle, camera, patrol and the field boss.</summary>
[PlainTemplate(false)]
public sealed partial class UI_PlayButtonSystem : UIBase
{
    /// <summary>The minimap. The radar of a war takes its place.</summary>
    public SceneObject m_TopRightGroup;
    public Button m_ConflictRadarButton;
    public UI_Timer_Dungeon m_IndunTimer;

    private static SceneManager Scene => SceneManager.instance;
    private static FieldManager Field => FieldManager.instance;

    public void ShowTopRightGroup() => m_TopRightGroup.Active = true;

    public void HideTopRightGroup() => m_TopRightGroup.Active = false;

    public void SetDungeonResultTime(uint elapsedSec) => m_IndunTimer.SetDungeonTime(elapsedSec);

    public void OnClickConflictRadar()
    {
        HideTopRightGroup();
        // A holy war scene asks for a radar that is already loaded, other scenes for one that may
        // be made now.
        UIBase? radar = Scene.IsHolyWarScene() ? UIManager.instance.GetLoadedUI<UI_ConflictRadar_HolyWar>() : UIManager.instance.GetOrNew<UI_ConflictRadar>();
        radar.ShowIf(true);
    }

    public override void OnAwake()
    {
        WireToggles();
        InitFieldBossButtons();
    }

    protected override void WhenEnabled()
    {
        // A C# event cannot be handed over as a value, so this takes a pair of lambdas, one to
        // subscribe and one to unsubscribe.
        WhileShown.Add(() => Configuration.OnCameraViewModeChangedEvent += OnChangeCamType, () => Configuration.OnCameraViewModeChangedEvent -= OnChangeCamType);
        FollowFieldBoss();
        FollowWarAreas();
        FollowShortcutMarks();
        ShowCameraType(0, 0);
        CheckFiledPatrol();
        WhileShown.Bind(Scene.CurrentBattleContentType, OnBattleContentTypeChanged);
        if (Scene.IsGenocideDungeonScene())
            HideTopRightGroup();
    }

    protected override void WhenStarted()
    {
        MainMenuRefresh();
        InitBattlePlayTypeToggle();
        WhileAlive.Add(Field.OnTracingChangedEvent, OnTracingChanged);
        WhileAlive.Add(Field.OnDungeonStateChanged, OnDungeonStateChanged);
        WhileAlive.Add(Field.OnPatrolStateChanged, OnPatrolStateChanged);
        WhileAlive.Add(UserDataStorage.PatrolPathInformation.OnPatrolPathCountChanged, OnPatrolPathCountChanged);
        OnPatrolPathCountChanged(UserDataStorage.PatrolPathInformation.GetPatrolPathCount());
        OnPatrolStateChanged(Field.IsPatrol());
        OnDungeonStateChanged(Field.CurrentFieldState);
        // The var pattern matches even null, so Exists() does the real test.
        if (CharacterManager.instance.Player is var player && player.Exists())
            WhileAlive.Add(player.OnAreaChangedEvent, OnAreaChanged);
        var chat = ChatManager.instance;
        WhileAlive.Add(chat.DoStart, chat.DoDestroy);
    }

    protected override void EachFrame()
    {
        UpdateBossWeakenRemainTime();
        HideExpiredTraceBossTooltip();
        UpdateFieldBossAlarm();
    }

    private void FollowWarAreas()
    {
        WhileShown.Add(ConflictManager.instance.OnPlayerIsInConflictArea, OnPlayerIsInConflictArea);
        if (Scene.IsGuildWarScene())
        {
            WhileShown.Add(GuildWarManager.instance.OnPlayerIsInGuildWarRadarArea, OnPlayerIsInGuildWarRadarArea);
        }
        else if (Scene.IsSiegeWarScene())
        {
            WhileShown.Add(SiegeManager.instance.OnPlayerIsInSiegeRadarArea, OnPlayerIsInSiegeRadarArea);
            OnPlayerIsInSiegeRadarArea(SiegeManager.instance.CurrentSiegeRadarArea);
        }
        // Comes after the siege handler, which may have just switched the minimap on: a player
        // standing in a conflict area gets it hidden again here.
        CheckConflictRadar(ConflictManager.instance.IsPlayerInConflictArea());
    }

    private void OnPlayerIsInConflictArea(bool inArea) => CheckConflictRadar(inArea);

    /// <summary>
    /// Entering shows the button and opens the radar as a click would; leaving touches only the
    /// button.
    /// </summary>
    private void CheckConflictRadar(bool inArea)
    {
        m_ConflictRadarButton.ShowIf(inArea);
        if (inArea)
            OnClickConflictRadar();
    }

    private void OnPlayerIsInSiegeRadarArea(Area? area)
    {
        // Without a radar screen nothing is switched, and the minimap stays as it was.
        if (PacketFlow.TryGetScreen<UI_SiegeRadar>(out var radar))
            ShowWarRadar(radar, radar.SetArea(area));
    }

    private void OnPlayerIsInGuildWarRadarArea(Area? area)
    {
        if (PacketFlow.TryGetScreen<UI_GuildWarRadar>(out var radar))
            ShowWarRadar(radar, radar.SetArea(area));
    }

    private void ShowWarRadar(UIBase radar, bool show)
    {
        m_TopRightGroup.Active = !show;
        radar.SetActiveObject(show);
    }

    private void OnDungeonStateChanged(FIELD_STATE newState)
    {
        // The pattern "A or B" is closed before the && applies, so both states need a scene with a
        // star reward. INDUN_ELITE with HasStarReward false leaves the timer alone.
        if (newState is FIELD_STATE.INDUN_NORMAL or FIELD_STATE.INDUN_ELITE && Scene.CurrentScene is { } scene
            && IndunRuleDataTable.instance.GetItemFromPool(scene.SceneID) is { HasStarReward: true })
            m_IndunTimer.SetActiveObject(true);
    }
}
