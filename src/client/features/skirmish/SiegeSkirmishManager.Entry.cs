using Engine;
using MatchTypes = PartyMatchingManager.PartyMatchTypes;

// Matching, the way into the skirmish, and back.
public sealed partial class SiegeSkirmishManager
{
    private bool m_isJoined;

    /// <summary>The rule of the skirmish that is being joined.</summary>
    public int SiegeRuleIndex { get; set; }

    public void PlayPartyMatching(SiegeSkirmishRuleData? ruleData)
    {
        if (MayMatch(ruleData, TextEnum.UI_BattleField_Result_Boss_5))
            PartyMatchingManager.instance.StartManualMatchingUI(MatchTypes.SiegeSkirmish, ruleData!.RuleIndex, 0, 0, 0);
    }

    public void PlayQuickStart(SiegeSkirmishRuleData? ruleData)
    {
        if (MayMatch(ruleData, TextEnum.BATTLEFIELD_MSG_116))
            PartyMatchingManager.instance.StartAutoMatch(MatchTypes.SiegeSkirmish, ruleData!.RuleIndex);
    }

    /// <summary>The match tells the server which skirmish it is.</summary>
    public void EnteringSiegeSkirmishField(uint mapIndex) => PacketFlow_SiegeSkirmish.Send_CS_SiegeSkirmishJoin(mapIndex);

    public void OnSiegeSkirmishJoinReceived(SC_SiegeSkirmishJoin packet)
    {
        if (packet.result != E_RESULT.SUCCESSED)
        {
            PartyMatchingManager.instance.ClearPartyMatchInfo();
            HostEntry.Refuse(PartyMatchingManager.GetErrorCodeMessage(packet.result), Clear);
            return;
        }

        if (SiegeSkirmishTime is { } opening)
            (SiegeRuleIndex, SelectRuleData) = (opening.RuleIndex, SiegeSkirmishRuleDataTable.instance.Get(opening.RuleIndex) ?? SelectRuleData);
        m_isJoined = true;
        HostEntry.Await(packet.clientHostEntryInfo, UpdateSpecialty, Clear);
        ClientLoading.ReadyFadeOut = true;
    }

    /// <param name="targetSceneData">Where the player goes; by default to where he came from.</param>
    public void ExitSiegeSkirmish(SceneData? targetSceneData)
    {
        if (!SceneManager.instance.CanMoveField())
            return;

        InputManager.instance.Unlock();
        Clear();
        PartyPlayManager.instance.ExitSiegeSkirmish();
        if (targetSceneData is null)
            SceneManager.instance.GoToPrevField();
        else
            SceneManager.instance.GoToNextScene(targetSceneData);
    }

    /// <summary>The server has given it already, and sent the player away from the queue.</summary>
    public void ShowRewardForNoEnterSiegeSkirmish()
    {
        if (SelectRuleData is not { } rule)
            return;
        var reward = new RewardInformation((E_REWARD_TYPE)rule.WaitRewardType, rule.WaitRewardRefIndex, rule.WaitRewardAmount);
        if (RewardItem.CreateRewardItem(reward, CharacterManager.instance.SelectedCharacterIndex.Value) is { } item)
            UI_BMessageBox_Reward_Popup.Show(item);
    }

    private static void UpdateSpecialty()
    {
        if (CharacterManager.instance.Player is var player && player.Exists())
            player.Controllers.ActiveSkillController?.UpdateSiegeSpecialize();
    }

    /// <summary>Tells the player why not.</summary>
    /// <param name="barred">For who has declined a place a moment ago, with minutes and seconds.</param>
    private bool MayMatch(SiegeSkirmishRuleData? rule, TextEnum barred)
    {
        if (rule is null)
            return false;
        if (ContentsType != E_SIEGE_SKIRMISH_CONTENTS_TYPE.SIEGE_SKIRMISH)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.BATTLEFIELD_MSG_59);
            return false;
        }

        SelectRuleData = rule;
        var play = PartyPlayManager.instance;
        if (!play.IsInviteBattleFieldCancel)
            return true;
        var left = play.EnterAbleRemainTime - NetworkManager.ServerNow;
        left = left > TimeSpan.Zero ? left : TimeSpan.Zero;
        UI_BMessageBox.Show(TextEnum.PVP_OK.Text(), barred.Text(left.Minutes, left.Seconds));
        return false;
    }
}
