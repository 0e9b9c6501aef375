/*
 * Ends the session in two steps: Logout starts a single routine, and that routine clears the
 * account and the data of the other features before it leads back to the intro. The routine needs
 * a host, the running game or else the intro page, and the host decides the way back: a scene
 * change, or a restart of the page. If neither exists, nothing is cleared.
 */
using System.Collections;
using Engine;

public partial class AccountInformation
{
    private Routine? m_Logout;

    /// <summary>
    /// Forgets the account and goes back to the start, at the end of this frame: whoever asked for it finishes first.
    /// </summary>
    public void Logout()
    {
        // Further requests while one is pending are ignored, so the data is cleared once.
        if (m_Logout is { IsRunning: true })
            return;

        var intro = Loaded.First<Main_Intro>();
        // The game is preferred as host even if an intro was found; null then sends the routine
        // down the scene branch.
        if (GameApp.instance.Exists())
            m_Logout = GameApp.instance.StartRoutine(CoLogout(null));
        else if (intro.Exists())
            m_Logout = intro.StartRoutine(CoLogout(intro));
    }

    private IEnumerator CoLogout(Main_Intro? intro)
    {
        yield return Wait.EndOfFrame;
        // Must come before the intro starts again, or it would begin with the old account.
        Forget();
        if (intro.Exists())
        {
            // The intro hosts this routine too, so no yield may follow. CoInit starts after the
            // stop, which would otherwise end it as well.
            intro.StopRoutines();
            intro.StartRoutine(intro.CoInit());
        }
        else if (SceneManager.instance.Exists())
        {
            SceneManager.instance.BackToIntro(isSkipServerSelect: false);
        }
    }

    private void Forget()
    {
        // One feature that fails must not leave the next player the data of the others.
        foreach (var forget in (Action[])
        [
            ForgetQuestLock, ClearLoginInfo, ClearRealmInfo, ClearCharacterInfo, UserDataStorage.AccountInfo.RemoveAllListenerDelegates,
            static () => UserDataStorage.MailBoxInfo.Value.ClearMailInfo(sendChangeMailCountEvent: true),
            UserDataStorage.RevengeInfo.Value.ClearForLogout, UserDataStorage.GrowAssignmentInfo.Clear,
            UserDataStorage.ServerMovementInfomation.Clear, UserDataStorage.ConditionalPackageInfo.Value.Clear,
            ForgetGuild, ForgetPlaza, ForgetField, static () => UIPage_CreateCharacter.VisibleRealmIndex = -1,
        ])
        {
            try
            {
                // Steps run in the order listed.
                forget();
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }

    private static void ForgetQuestLock()
    {
        // A manager that does not exist is skipped quietly, as in the three methods below.
        if (QuestManager.instance.Exists())
            QuestManager.instance.ClearOnLockEvent();
    }

    private static void ForgetGuild()
    {
        if (GuildManager.instance.Exists())
            GuildManager.instance.ClearGuildInfo();
    }

    private static void ForgetPlaza()
    {
        if (PlazaManager.instance.Exists())
            PlazaManager.instance.ClearPlazaInfo();
    }

    private static void ForgetField()
    {
        if (FieldManager.instance.Exists())
            FieldManager.instance.Clear();
    }
}
