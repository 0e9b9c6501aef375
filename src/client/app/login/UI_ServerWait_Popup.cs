using System.Collections;
using Engine;

/// <summary>
/// The player's place in the queue before a full server, and how long it may take. It appears a moment after it was
/// opened, so that a short queue is never seen.
/// </summary>
public sealed class UI_ServerWait_Popup : UIPopup, IHasDeadline
{
    private const float OpenDelay = 0.2f;
    private const int Minute = 60;

    private int m_queueCount;
    private double m_lastUpdateTime;

    public Label m_TxtServer;
    public Label m_TxtCount;
    public Label m_TxtTime;
    public Group m_canvasGroup;

    public void Init(uint queueCount)
    {
        m_queueCount = (int)queueCount;
        m_TxtServer.Text = $"{TextEnum.UI_SERVERWAIT_POPUP_FULL.Text()} {Preferences.Get(SystemDefine.RECENT_SERVER_NAME, "")}";
        ShowCount();
        m_TxtTime.Text = TextEnum.UI_SERVERWAIT_POPUP_WAIT_TIME_CALC.Text();
        m_lastUpdateTime = Clock.RealTime;
        m_canvasGroup.Alpha = 0;
    }

    public void OpenWithDelay() => StartRoutine(CoOpen());

    /// <summary>So many of those in front went in: the rest will take as long for each of them.</summary>
    public void DecreaseWaitQueue(uint popCount)
    {
        if (popCount == 0)
            return;

        m_queueCount = (int)Math.Max(0, m_queueCount - popCount);
        ShowCount();
        var now = Clock.RealTime;
        var seconds = (int)((float)(now - m_lastUpdateTime) / popCount * m_queueCount);
        m_lastUpdateTime = now;

        var minutes = seconds < Minute ? "" : $"{seconds / Minute}{TextEnum.UI_SERVERWAIT_POPUP_MIN_FORMAT.Text()}";
        m_TxtTime.Text = $"{TextEnum.UI_SERVERWAIT_POPUP_EXPECTED_WAIT_TIME.Text()} {minutes}{seconds % Minute}{TextEnum.UI_SERVERWAIT_POPUP_SEC_FORMAT.Text()}";
    }

    /// <summary>Gives up waiting.</summary>
    public void OnClickCancle()
    {
        NetworkManager.instance.DisconnectLoginServer();
        DisconnectHandler.instance.CurrentConnectState = ServerConnectState.LoginServer_TryDisconnect;
        Close();
        SceneManager.instance.BackToIntro(isSkipServerSelect: false);
    }

    public override bool OnDownBackButton()
    {
        OnClickCancle();
        return true;
    }

    private void ShowCount() => m_TxtCount.Text = $"{TextEnum.UI_SERVERWAIT_POPUP_WAIT.Text()} {m_queueCount}";

    private IEnumerator CoOpen()
    {
        yield return Wait.Seconds(OpenDelay);
        m_canvasGroup.Alpha = 1;
    }
}
