/*
 * Keeps the special mission button up to date and queues its window when a reward waits.
 * WatchNewReturnMissions subscribes to the mission events and the indicator, which refresh the
 * button or try the automatic opening. That opening needs both the flag
 * m_NewReturnMissionForceQuit and a due reward, and is checked again when its turn in OpeningQueue
 * comes.
 */
using Engine;

// The button of the special missions, whose window opens by itself once when a reward waits.
public sealed partial class UI_EventMenu
{
    /// <summary>
    /// True while the automatic opening is still allowed; it turns false once one is scheduled, and
    /// SetNewReturnMissionForceQuit allows it again.
    /// </summary>
    private bool m_NewReturnMissionForceQuit = true;

    public UI_ButtonState m_NewReturnMissionButton;
    public Image m_NewReturnMissionIcon;
    public Label m_NewReturnMissionTitle;

    private static SpecialMissionGroupDataTable Missions => SpecialMissionGroupDataTable.instance;

    /// <summary>
    /// Reads the state of the button itself, so the button must have been updated before this can
    /// be true.
    /// </summary>
    private bool IsNewReturnMissionDue => Missions.CanSpecialMission() && m_NewReturnMissionButton.ButtonStateType == UI_ButtonState.StateType.Attention
        && SceneManager.instance.IsFieldScene() && !SceneManager.instance.IsInfiltration;

    public void OnClickNewReturnMission()
    {
        if (Missions.CanSpecialMission())
            UIManager.instance.GetOrNewAsync<UI_NewReturnMission>();
    }

    public void SetNewReturnMissionForceQuit()
    {
        m_NewReturnMissionForceQuit = true;
        UIManager.instance.Close<UI_NewReturnMission>();
    }

    private void WatchNewReturnMissions()
    {
        WhileShown.Add(MissionManager.instance.OnMissionUpdatedEvent, UpdateNewReturnMissionMenuActive);
        WhileShown.Add(MissionManager.instance.OnNewReturnMissionUpdateEvent, UpdateNewReturnMissionMenuActive);
        WhileShown.Add(MissionManager.instance.OnNewReturnMissionAutoPopupEvent, AutoNewReturnMissionPopup);
        WhileShown.Bind(IndicatorTarget.NewReturnMission, _ => UpdateNewReturnMissionMenuActive());
        // Tried at once as well, for a reward that was already waiting before the subscriptions.
        AutoNewReturnMissionPopup();
    }

    private void UpdateNewReturnMissionMenuActive()
    {
        var group = Missions.Get();
        m_NewReturnMissionButton.ShowIf(group is not null);
        // Without a group the button is hidden, and its old icon and title are left alone.
        if (group is null)
            return;

        m_NewReturnMissionIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(group.IconName);
        m_NewReturnMissionTitle.Text = group.TitleName;
        m_NewReturnMissionButton.SetIndicatorState(IndicatorManager.NewReturnMissionIndicatorInformation.IndicatorState);
    }

    private void AutoNewReturnMissionPopup()
    {
        if (!m_NewReturnMissionForceQuit || !IsNewReturnMissionDue)
            return;

        // Cleared before the delay starts, so that further events during the wait don't queue a
        // second window.
        m_NewReturnMissionForceQuit = false;
        // The menu may be gone or the player in another scene by the time the queue gets here, so
        // the conditions are tested anew, and null is returned in place of a window.
        After(
            ClientConfigDataTable.instance.FindFloatValue(ClientConfigData.Keys.NewReturnMissionLoadDelayTime, 2),
            () => GameApp.instance.OpeningQueue.AddWindow(() => this.Exists() && IsNewReturnMissionDue ? UIManager.instance.GetOrNew<UI_NewReturnMission>() : null));
    }
}
