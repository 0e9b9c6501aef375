/*
 * Closes the old box and shows the one that fits the outcome of a reconnect. The answer leads back
 * into the connection code: RetryReconnect opens another series, GoToLoginScene ends it and logs
 * out, and a replaced login goes to the platform logout instead. m_messageBox holds the latest
 * box, which the next call takes away first.
 */
using Engine;

// What the player is told, and what he can do about it.
public sealed partial class DisconnectHandler
{
    public enum ReconnectType
    {
        /// <summary>
        /// This and ReconnectSuccess have no case in ShowMessageBox: they take the old box away,
        /// clear the movie fader and show nothing new.
        /// </summary>
        TryReconnect = 0,
        ReconnectSuccess = 1,
        /// <summary>
        /// Comes after too many failed attempts, the fifth with m_maxTryCount at 4, or when no
        /// reply follows within m_runReconnectTime.
        /// </summary>
        ReconnectFail_TimeOver = 2,
        /// <summary>
        /// Reaches the player only during a second series; the first time, OnFailedReconnect starts
        /// that series with a delay of 10 seconds instead.
        /// </summary>
        ReconnectFail_ServerNotReady = 3,
        ReconnectFail_ServerResponse = 4,
        ReconnectFail_NotExistSessionReconnectPass = 5,
        ReconnectFail_Maintenence = 6,
    }

    /// <summary>After so many seconds the question answers itself: the line may be back, and nobody there.</summary>
    private const float SecondsToRetry = 30;

    private UI_BMessageBox? m_messageBox;

    public void CloseMessageBox()
    {
        if (m_messageBox.Exists())
            UIManager.instance.Delete(m_messageBox.uiFrame);
    }

    private void ShowMessageBox(ReconnectType reconnectType)
    {
        CloseMessageBox();
        if (MovieSceneManager.instance is var movie && movie.Exists() && movie.m_screenFader.IsEnabled())
            movie.m_screenFader.SetToClear();

        switch (reconnectType)
        {
            case ReconnectType.ReconnectFail_TimeOver:
            case ReconnectType.ReconnectFail_ServerNotReady:
                m_messageBox = UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, TextEnum.DISCONNECTHANDLER_TRY_RECONNECT);
                m_messageBox.WhenClosed(answer =>
                {
                    if (answer == DialogResults.Ok)
                        RetryReconnect(0);
                    else
                        GoToLoginScene();
                });
                m_messageBox.After(SecondsToRetry, m_messageBox.OnClickOK);
                break;
            case ReconnectType.ReconnectFail_ServerResponse:
            case ReconnectType.ReconnectFail_NotExistSessionReconnectPass:
                // Read here and not in the callback, because the state may have changed by the
                // time the box is closed. GiveUp sets it before it asks for the box.
                var isReplaced = CurrentConnectState == ServerConnectState.GameServer_LoginDuplIcate;
                m_messageBox = UI_BMessageBox.Show(isReplaced
                    ? ErrorMessageTable.instance.GetDescription(E_RESULT.FAILED_LOGIN_DUPLICATE)
                    : TextEnum.DISCONNECTHANDLER_FAILED_CONNECT.Text());
                m_messageBox.WhenClosed(_ =>
                {
                    if (isReplaced)
                        StartRoutine(PlatformZelqo.instance.CO_Logout());
                    else
                        GoToLoginScene();
                });
                break;
            case ReconnectType.ReconnectFail_Maintenence:
                m_messageBox = UI_BMessageBox.Show(TextEnum.PVP_OK, TextEnum.DISCONNECTHANDLER_WAIT_FOR_OPEN);
                m_messageBox.WhenClosed(_ => GoToLoginScene());
                break;
        }
        if (m_messageBox.Exists())
            m_messageBox.IsUrgent = true;
    }

    private void GoToLoginScene()
    {
        // Stops the attempts and the no-reply timer, which could otherwise go on after the logout.
        EndSeries();
        UserDataStorage.AccountInfo.Value.Logout();
    }
}
