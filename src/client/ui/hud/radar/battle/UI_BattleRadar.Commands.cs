/*
 * Turns a click on the radar, or a call to ForceMove or StartMove, into a move of the player, and
 * a click with a ping selected into a squad message and a server command. A command button reports
 * its selection to OnCommandChanged, WhenClicked reads the stored type and goes to OnClickMove or
 * SendCommandToServer, and then the selection is dropped. A started move is followed until the
 * field manager raises its clear event. Pings have a block time per button, so
 * StartCheckCommandButtons must run before CheckCommandButtonBlockTime, which reads the array made
 * there.
 */
using System.Numerics;
using Engine;

namespace Brask.UI.BattleRadar;

// What a click on the radar does: it moves the player, or sends the selected ping.
public abstract partial class UI_BattleRadar : IClickTarget
{
    /// <summary>
    /// With no button selected a click moves the player, so deselecting goes back to ForceMove and
    /// not to None.
    /// </summary>
    private CommandType m_CommandType = CommandType.ForceMove;
    private CommandType m_CurrentTraceType;
    /// <summary>
    /// Runs parallel to m_CommandButtons: the same index means the same button. The values run down
    /// by themselves.
    /// </summary>
    private RemainTime[] m_CommandButtonBlockRemainTime = [];

    /// <summary>Centred on the radar's centre.</summary>
    public Box m_ClickArea;
    [Optional] public ToggleGroup? m_CommandButtonsToggleGroup;
    [Optional] public UI_BattleRadarCommandButton[] m_CommandButtons = [];

    public enum CommandType
    {
        None = 0,
        ForceMove = 1,
        AttackMove = 2,
        HelpPing = 3,
        WarningPing = 4,
    }

    /// <summary>In seconds.</summary>
    public virtual float PingEffectDuration => UI_BattleRadarPing.AUTO_STOP_INTERVAL;

    /// <summary>
    /// Becomes true once OnClickMove has started a forced move, and false again in OnTracingClear.
    /// Calling ForceMove directly does not set it.
    /// </summary>
    public bool IsForceMoving => m_CurrentTraceType == CommandType.ForceMove;

    public virtual void WhenClicked(Pointer pointer)
    {
        if (pointer.HasMoved || !m_ClickArea.IsAt(pointer.PressedAt))
            return;

        // The anchor turns with the map, so measuring in its frame takes the turn out again. With
        // the map turned by 180 degrees, a click 10 right of and 20 above the centre becomes (-10,
        // -20).
        var frame = m_RotationAnchor.Exists() ? m_RotationAnchor : m_ClickArea;
        var radarPosition = frame.FromScreen(pointer.PressedAt) - frame.Rect.Center;
        if (IsPing(m_CommandType))
            SendCommandToServer(radarPosition);
        else
            OnClickMove(RadarToWorldPosition(radarPosition));
        // Runs after refused moves and blocked pings too, so a selection lasts for one click.
        DeselectCommand();
    }

    public virtual bool ForceMove(Vector3 worldPosition)
    {
        if (!StartMove(worldPosition, UI_MapChaseIndicator.TextType.Moving))
            return false;

        // Set only after the start has succeeded. If starting clears an earlier move,
        // OnTracingClear resets the marker, and a target set before that would be lost.
        if (m_ForceMoveMarkerController.Exists())
            m_ForceMoveMarkerController.SetForceMoveTargetWorldPosition(worldPosition);
        return true;
    }

    public bool StartMove(Vector3 worldPosition, UI_MapChaseIndicator.TextType chaseIndicatorTextType)
    {
        var field = FieldManager.instance;
        // Checks again although OnClickMove has done so, because other callers come here directly.
        // The check may shift worldPosition, and the shifted place is the one that is traced; the
        // caller keeps its own value.
        if (WhyNotMove(ref worldPosition) is not null || !field.StartTracePosition(worldPosition, 0, TracingType.Position))
            return false;

        field.OnTracingClearEvent.Add(OnTracingClear);
        UI_MapChaseIndicator.Show(chaseIndicatorTextType);
        return true;
    }

    public void OnTracingClear()
    {
        // Each started move adds the listener anew, so it is taken off here when the move ends.
        FieldManager.instance.OnTracingClearEvent.Remove(OnTracingClear);
        m_CurrentTraceType = CommandType.None;
        if (m_ForceMoveMarkerController.Exists())
            m_ForceMoveMarkerController.ResetForceMoveTargetWorldPosition();
    }

    /// <summary>
    /// When the selection passes from one button to another, the old one must report first:
    /// HelpPing off, then WarningPing on leaves WarningPing. The other way round would end at
    /// ForceMove.
    /// </summary>
    public void OnCommandChanged(CommandType commandType, bool activation) =>
        m_CommandType = activation ? commandType : CommandType.ForceMove;

    /// <param name="pingPosition">X and Z in the world.</param>
    public void ShowCommandFromServer(HostActionCmd command, Vector2 pingPosition)
    {
        if (command is HostActionCmd.GOTO_OBJECTIVE_AREA or HostActionCmd.WARNING_AREA && m_CommandPingMarkerController.Exists())
        {
            var type = command == HostActionCmd.WARNING_AREA ? CommandType.WarningPing : CommandType.HelpPing;
            // The vector's Y carries the world's Z, as SendPing packs it; the height is not sent
            // and is set to 0.
            m_CommandPingMarkerController.AddCommandPing(type, new(pingPosition.X, 0, pingPosition.Y));
        }
    }

    /// <summary>The sender sees his ping when the server relays it, like everybody else.</summary>
    protected virtual void SendCommandToServer(Vector2 pingPosition)
    {
        // The index is -1 when no button carries this ping. The ping is then sent without any
        // block time.
        var index = Array.FindIndex(m_CommandButtons, button => button.CommandType == m_CommandType);
        if (!IsPing(m_CommandType) || (index >= 0 && m_CommandButtonBlockRemainTime[index] > 0))
            return;

        var (text, action) = m_CommandType == CommandType.HelpPing
            ? (TextEnum.COLOSEUM_MSG_35, HostActionCmd.GOTO_OBJECTIVE_AREA)
            : (TextEnum.COLOSEUM_MSG_36, HostActionCmd.WARNING_AREA);
        ChatManager.instance.Send_CS_ChatRequest(ChatRequestType.SQUAD, TextDataTable.instance.GetText(text), false);
        if (index >= 0)
        {
            // The block starts on sending, without waiting for the server's relay. The check that
            // follows shows it at once and starts the timer that counts it down.
            m_CommandButtonBlockRemainTime[index] = GetPingCommandInterval();
            CheckCommandButtonBlockTime();
        }

        SendPing(action, pingPosition);
    }

    protected virtual void SendPing(HostActionCmd action, Vector2 radarPosition)
    {
        var place = RadarToWorldPosition(radarPosition);
        PacketFlow.Send_CS_HostActionCmd(action, new(place.X, place.Z));
    }

    /// <summary>Seconds until the same ping may be sent again.</summary>
    protected virtual float GetPingCommandInterval() => 10;

    protected void StartCheckCommandButtons()
    {
        m_CommandButtonBlockRemainTime = new RemainTime[m_CommandButtons.Length];
        // In that scene the buttons are hidden and not listened to, so they cannot change the
        // command.
        foreach (var button in m_CommandButtons)
        {
            if (SceneManager.instance.IsGenocideDungeonScene())
                button.Owner.Active = false;
            else
                button.OnCommandChanged.Add(OnCommandChanged);
        }
    }

    protected void StopCheckCommandButtons()
    {
        foreach (var button in m_CommandButtons)
            button.OnCommandChanged.Remove(OnCommandChanged);
    }

    /// <summary>Shows the countdowns, and comes again when the first of them reaches a whole second.</summary>
    protected void CheckCommandButtonBlockTime()
    {
        // Both a sent ping and the timer itself lead here. Cancelling first keeps a single timer
        // pending.
        CancelTimer(CheckCommandButtonBlockTime);
        var next = float.MaxValue;
        for (var i = 0; i < m_CommandButtons.Length; i++)
        {
            var seconds = MathF.Max(0, m_CommandButtonBlockRemainTime[i]);
            if (IsPing(m_CommandButtons[i].CommandType))
                m_CommandButtons[i].SetButtonBlockRemainTime(seconds);
            // With 9.4 and 3.7 seconds left the next call comes after 0.4, when the first label
            // must change from 10 to 9. A button at exactly 9 asks for a full second. With nothing
            // blocked, next stays at its maximum and no timer is set.
            if (seconds > 0)
                next = MathF.Min(next, UI_BattleRadarCommandButton.UntilWholeSecond(seconds));
        }
        if (next < float.MaxValue)
            After(next, CheckCommandButtonBlockTime);
    }

    private static bool IsPing(CommandType type) => type is CommandType.HelpPing or CommandType.WarningPing;

    /// <param name="position">May be moved onto walkable ground.</param>
    private static TextEnum? WhyNotMove(ref Vector3 position)
    {
        // Null means that the move is possible. Whether the player can move at all is asked first,
        // then whether the place can be reached, so each refusal has its own message.
        if (!PlayerController.TryGetCurrent(out var controller) || !controller.APIMoving.CanMove())
            return TextEnum.WING_FLY_MESSAGE_09;
        if (!FieldManager.instance.CanTracePosition(position) || controller.APINav.CanNavigation(ref position) != CanNavigationResults.Ok)
            return TextEnum.WING_FLY_MESSAGE_10;
        return null;
    }

    private void OnClickMove(Vector3 position)
    {
        // Without a player, or while he boards a controllable object, the click is dropped without
        // a message.
        var player = CharacterManager.instance.Player;
        if (!player.Exists() || player.CompareAIState(AIStateTypes.ControllableObjectBoarding))
            return;

        // A move that has not started is never cleared, and automatic play would wait for that forever.
        if (WhyNotMove(ref position) is { } refusal)
            UI_BMessageLine.Show(TextDataTable.instance.GetText(refusal));
        else if (m_CommandType != CommandType.ForceMove || ForceMove(position))
            m_CurrentTraceType = m_CommandType;
    }

    /// <summary>The command buttons switch each other, and themselves.</summary>
    private void CancelPingOnOutsideTouch()
    {
        // Runs each frame but reacts only in the one where the first finger lands. Touches on the
        // radar are left to WhenClicked, which still needs the selected ping.
        if (IsPing(m_CommandType) && Input.Fingers is [{ Phase: TouchPhase.Began } touch, ..] && !m_ClickArea.IsAt(touch.Position) && !IsOnCommand(touch.Position))
            DeselectCommand();
    }

    private bool IsOnCommand(Vector2 place) => Array.Exists(m_CommandButtons, button => button.Owner.Get<Box>()!.IsAt(place));

    private void DeselectCommand()
    {
        if (m_CommandButtonsToggleGroup.Exists() && m_CommandButtonsToggleGroup.Chosen is var chosen && chosen.Exists())
            chosen.Switch(false);
    }
}
