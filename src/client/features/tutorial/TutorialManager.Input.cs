using System.Collections;
using Engine;
using WaitReasons = TutorialData.TutorialWaitReasons;

// Clicks and keys belong to the script while a tutorial runs, and to the player whenever it waits for him.
public sealed partial class TutorialManager
{
    private const float HeldBeforeRelease = 0.1f;

    private KeyKeeper? m_keyKeeper;
    private bool m_wasDead;

    /// <summary>Where the controls are that a mask can leave free, by the name of their <c>UI_InputMaskTarget</c>. Several may share one.</summary>
    public Dictionary<string, List<Box>> InputMaskTargets { get; } = [];

    private static bool IsPlayerDead => Player is var player && player.Exists() && player.IsDie();

    /// <summary>Whoever presses something now presses nothing until he has let go.</summary>
    public static void ClearEventQueue() => CanvasSystem.Running?.Pointers.DropPresses();

    /// <summary>Lets go of a control that a mask has pressed for the player, after as long as a tap takes.</summary>
    public void ReservePointerUp(IPressTarget control, Pointer pointer) => StartRoutine(CoReleaseLater(control, pointer));

    private static IEnumerator CoReleaseLater(IPressTarget control, Pointer pointer)
    {
        yield return null;
        yield return Wait.Seconds(HeldBeforeRelease);
        yield return null;
        if (control is Component { IsLive: true })
            control.WhenReleased(pointer);
    }

    /// <summary>Waits until something is over or the tutorial is. The player may act meanwhile, unless it says otherwise.</summary>
    private IEnumerator CoWait(TutorialEventArgs run, WaitReasons reason, Func<bool> isOver, bool isPlayersTurn = true)
    {
        if (isOver())
            yield break;

        (run.WaitReason, run.IsPlayersTurn) = (reason, isPlayersTurn);
        ShareInput();
        while (!isOver() && !IsOver(run))
            yield return null;

        (run.WaitReason, run.IsPlayersTurn) = (WaitReasons.None, false);
        ShareInput();
        ClearEventQueue();
    }

    /// <summary>A message box is always the player's: it may be about the connection.</summary>
    private void ShareInput()
    {
        var (isPlayersTurn, isReading) = (Model.DoingIndices.Count == 0, false);
        foreach (var run in Model.DoingIndices.Values)
        {
            isPlayersTurn |= run.IsPlayersTurn;
            isReading |= run.WaitReason is WaitReasons.TutorialEventSay or WaitReasons.TutorialEventConfirmPopup;
        }

        if (CanvasSystem.Running is { } canvases)
            canvases.Pointers.Enabled = isPlayersTurn || UIManager.instance.GetLoadedUI<UI_BMessageBox>().Exists();
        if (m_keyKeeper.Exists())
            m_keyKeeper.Enabled = isReading;
    }

    private void CreateKeyKeeper()
    {
        m_keyKeeper = Owner.Add<KeyKeeper>();
        m_keyKeeper.Enabled = false;
        Input.KeepKeys(m_keyKeeper);
    }

    /// <summary>While it is enabled, nobody walks or fights by keys.</summary>
    private sealed class KeyKeeper : Component;

    /// <summary>The player has died or the connection is lost: he has other worries now.</summary>
    private bool IsDisturbed()
    {
        var hasDied = IsPlayerDead && !m_wasDead;
        m_wasDead = IsPlayerDead;
        return hasDied || DisconnectHandler.instance.CurrentConnectState is ServerConnectState.GameServer_ForceDisconnect
            or ServerConnectState.GameServer_TryReconnect or ServerConnectState.GameServer_LoginDuplIcate or ServerConnectState.GameServer_Maintenance;
    }
}
