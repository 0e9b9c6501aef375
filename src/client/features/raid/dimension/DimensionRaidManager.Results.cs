// What the server tells of a run: the scores while it lasts, its result, and what it has paid.
public sealed partial class DimensionRaidManager
{
    /// <summary>The player wants to go on with the same party.</summary>
    public bool GetContinuePartyPlay { get; private set; }

    private static PartyRaidController Scores => FieldManager.instance.PartyRaidController;

    public void OnStatusNotify(SC_DimensionRaidStatusNotify notice)
    {
        if (!Scenes.IsDimensionRaidScene() || m_CurrentState is null)
            return;

        FieldStateChange(notice.fieldState, notice.remainMilliSec / 1000);
        UpdatePartyScore(notice.playerStatVec);
        PacketFlow_Party.RequestOnPartyRaidStatusNotify();
    }

    public void OnResult(SC_DimensionRaidPlayResult notice)
    {
        Context.Result = notice.playResult;
        if (notice.playResult != DimensionRaidPlayResult.SUCCESSED)
            OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EndFailDimension);
        (DimensionRaidRewardType, TotalPlayMilliSecond) = (notice.rewardType, notice.totalPlayMilliSec);
        UpdatePartyScore(notice.playersStatVec);
    }

    public void OnReward(SC_DimensionRaidReward notice)
    {
        if (notice.result == E_RESULT.SUCCESSED)
            DimensionRaidReward = new(notice.rewards, CharacterManager.instance.SelectedCharacterIndex.Value);
    }

    /// <summary>Tells the player once that the next stage follows.</summary>
    public void ContinuePartyPlay(bool isContinue)
    {
        const float Seconds = 5;
        if (isContinue == GetContinuePartyPlay)
            return;

        GetContinuePartyPlay = isContinue;
        if (isContinue && Context is { Result: DimensionRaidPlayResult.SUCCESSED, RuleData.Next: not null } && !PartyPlayManager.instance.IsPartyPlay)
            UI_SystemMessage.Show(TextEnum.UI_DIMENSIONRAID_MSG_09.Text(), useQueue: false, playTime: Seconds);
    }

    public string GetPlayTimeString() => PlayTimeOf(TotalPlayMilliSecond);

    public static string PlayTimeOf(int milliseconds) => TimeSpan.FromMilliseconds(milliseconds) is var time ? $"{time.Minutes:00}:{time.Seconds:00}" : "";

    /// <summary>A bot has the number of its row in place of a user's, and its name in the player's language.</summary>
    public static string NameOf(DimensionRaidPlayerStat stat) =>
        stat.userNo is > 0 and <= int.MaxValue && BotDataTable.instance.Get((int)stat.userNo) is { } bot ? bot.Name : stat.charNick;

    /// <summary>The party raid's screens show the members of this one too.</summary>
    private static void UpdatePartyScore(DimensionRaidPlayerStat[] stats)
    {
        var members = Scores.Members;
        foreach (var stat in stats)
        {
            if (members.Get(stat.charNo) is null)
                members.Add(new() { CharacterNumber = stat.charNo, CharacterName = NameOf(stat), CharacterTableIndex = (int)stat.charIndex });
            var figures = members.Get(stat.charNo)!.RaidRankingInfo;
            (figures.AttackDamageAmount, figures.AttackedDamageAmount, figures.HealAmount) = (stat.sumOfDamage, stat.sumOfBeDamaged, stat.sumOfHeal);
            (figures.DeathCount, figures.Score) = (stat.deathCount, stat.score);
        }
        members.Rank();
    }

    private void ForgetResult()
    {
        (DimensionRaidRewardType, DimensionRaidReward, TotalPlayMilliSecond, GetContinuePartyPlay) = (DimensionRaidRewardType.NONE, null, 0, false);
        Scores.ClearPartyRaidMemberList();
    }
}
