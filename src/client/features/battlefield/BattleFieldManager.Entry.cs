/*
 * Takes the player from the choice of a battlefield to the field and home again. Both ways of
 * matching pass MayMatch first; the join request then goes to the server, and
 * OnBattleFieldJoinReceived either starts the entry or refuses it with a reason. Clear resets what
 * this class remembers of a battle, including the fields used by the fight, and both leaving and a
 * refused entry go through it.
 */
using Engine;
using static BATTLEFIELD_CAN_JOIN_RESULT;
using MatchTypes = PartyMatchingManager.PartyMatchTypes;

// Matching, the way onto the battlefield, and back.
public sealed partial class BattleFieldManager
{
    private const float MessageSeconds = 5;

    public void PlayQuickStart(BattleFieldRuleData? ruleData)
    {
        if (ruleData is null || !MayMatch(ruleData, TextEnum.BATTLEFIELD_MSG_116))
            return;
        // Remembered before matching starts; OnStanding keeps this rule instead of looking one up.
        SelectRuleData = ruleData;
        PartyMatchingManager.instance.StartAutoMatch(MatchTypes.BattleField, ruleData.Index);
    }

    public void PlayPartyMatching(BattleFieldRuleData? ruleData)
    {
        // Manual matching is given the map index, whereas PlayQuickStart passes the rule's own
        // index.
        if (ruleData is not null && MayMatch(ruleData, TextEnum.BattleFieldManager_17040010))
            PartyMatchingManager.instance.StartManualMatchingUI(MatchTypes.BattleField, ruleData.MapIndex, 0, ruleData.LevelLimit, 0);
    }

    /// <summary>The match tells the server which battlefield it is.</summary>
    public void StartBattleSceneJoin(uint mapIndex) => PacketFlow_BattleField.Send_CS_BattleFieldJoin(mapIndex);

    public void OnBattleFieldJoinReceived(SC_BattleFieldJoin reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
        {
            // Who was taken home from the last one has not left it himself.
            m_prizes.Clear();
            HostEntry.Await(reply.clientHostEntryInfo, OnStanding, Clear);
            ClientLoading.ReadyFadeOut = true;
            return;
        }

        PartyMatchingManager.instance.ClearPartyMatchInfo();
        // FAILED_CANNOT_ENTER_FIELD has a text of its own here; the other failures use the
        // matching manager's messages.
        var reason = reply.result == E_RESULT.FAILED_CANNOT_ENTER_FIELD ? TextEnum.BattleFieldManager_17040008.Text() : PartyMatchingManager.GetErrorCodeMessage(reply.result);
        HostEntry.Refuse(reason, Clear);
    }

    /// <param name="openBattleFieldPage">The battlefields' page opens again in the field.</param>
    /// <param name="target">Where the player goes; by default to where he came from.</param>
    public void ExitBattleField(bool openBattleFieldPage, SceneData? target)
    {
        // Checked before anything is touched, so a refused move leaves the battle's state whole.
        if (!SceneManager.instance.CanMoveField())
            return;
        if (openBattleFieldPage)
            UIManager.instance.PageController.RegisteredPage.AddRange([UIPageBase.UIPageType.UIPage_Menu, UIPageBase.UIPageType.UIPage_BattleField]);

        InputManager.instance.Unlock();
        UI_SystemMessage.ClearQueue();
        Clear();
        PartyPlayManager.instance.ExitBattleField();
        if (target is null)
            SceneManager.instance.GoToPrevField();
        else
            SceneManager.instance.GoToNextScene(target);
    }

    /// <summary>Forgets the battle.</summary>
    public void Clear()
    {
        m_BattleFieldTraceMonsterList.Clear();
        m_prizes.Clear();
        (m_BonusTotalTime, m_StateRemainSec, CurrentFieldState) = (0, 0, FIELD_STATE.IDLE);
        (m_playEnds, SelectRuleData) = (default, null);
        // The screen manager may not exist when this runs, so the state above is reset regardless
        // and the screens only if it does.
        if (UIManager.instance is var screens && screens.Exists())
        {
            screens.Delete<UI_BattleField_Status>();
            screens.Delete<UI_BattleField_Result_Boss>();
            if (screens.Get<UI_BattleField_TargetingGuide>() is var guide && guide.Exists())
                guide.Hide();
        }
    }

    /// <summary>Tells the player why not.</summary>
    /// <param name="barred">For who has declined a place a moment ago, with minutes and seconds.</param>
    private static bool MayMatch(BattleFieldRuleData rule, TextEnum barred)
    {
        var play = PartyPlayManager.instance;
        switch (instance.CanJoinProgressBattleField(rule.Index))
        {
            // Has to stand before the plain SUCCESS case, which would otherwise take this one too.
            case SUCCESS when play.IsInviteBattleFieldCancel:
                // Held at zero once the moment has passed, so the message never shows a negative
                // time. With 95 seconds left it gets 1 and 35.
                var left = play.EnterAbleRemainTime > Now ? play.EnterAbleRemainTime - Now : TimeSpan.Zero;
                UI_BMessageBox.Show(TextEnum.PVP_OK.Text(), barred.Text(left.Minutes, left.Seconds));
                return false;
            case SUCCESS:
                return true;
            case BEFORE_START or CLOSED:
                UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.BATTLEFIELD_MSG_59);
                return false;
            case CLOSING_TIME_NEAR:
                UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), TextEnum.BattleFieldManager_13010103.Text(instance.BattleFieldJoinEndMarginMinute));
                return false;
            // The remaining results, such as LEVEL and CONTENT_LIMMIT, refuse without a message
            // from here.
            default:
                return false;
        }
    }

    private void OnStanding()
    {
        // A rule is already set after PlayQuickStart. Otherwise it is found by the map of the
        // current scene, with 0 when there is no scene.
        SelectRuleData ??= BattleFieldRuleDataTable.instance.GetUseMapIndex(SceneManager.instance.CurrentScene?.SceneID ?? 0);
        UI_SystemMessage.Show(TextEnum.BattleField_Begin, useQueue: false, MessageSeconds);
    }
}
