using Engine;
using RatingTypes = IndunRulePartyRaidData.RatingTypes;

/// <summary>How a raid ended.</summary>
/// <param name="Members">The best first.</param>
/// <param name="Rating">In per cent.</param>
public sealed record RaidOutcome(List<PartyRaidMemberInformation> Members, RewardResultData? Reward, byte Rating, PartyRaidResult RaidResult)
{
    /// <summary>Missing when the server did not list the player.</summary>
    public PartyRaidMemberInformation? Own => Members.Find(static member => member.IsPlayer);
}

/// <summary>The end of a raid: the player's figures, the best of the party, and what the party's rating has earned. It leads out.</summary>
[PlainTemplate(false)]
public sealed class UI_DungeonPartyRaidResultReward : UIPopup
{
    private RaidOutcome? m_Outcome;

    public Label TextTitle;
    public Image ImageBossGrade;
    public Image ImageAttributeIcon;
    public SceneObject[] ResultObjects = [];
    public Label TextPlayTime;

    public Label TextRankingNumber;
    public SceneObject ImageRankingTop;
    public Label TextRankingScoreRatio;

    /// <summary>Damage, healing, damage taken and deaths.</summary>
    public Label[] TextRankingValues = [];
    public Label TextCoin;
    public Label TextExp;

    /// <summary>S, A, B and C.</summary>
    public SceneObject[] TextRatingGrades = [];
    public SceneObject EffectA;
    public SceneObject EffectS;
    public Label TextRatingValue;
    public Image ImageRatingValue;
    public UI_ItemSlotHolder RewardSlotHolder;

    /// <summary>Score, damage, healing and damage taken.</summary>
    public UI_RaidBestMember[] BestMembers = [];

    private static PartyRaidController Raid => FieldManager.instance.PartyRaidController;

    public void UpdateView(RaidOutcome outcome)
    {
        m_Outcome = outcome;
        var rule = Raid.DataSource?.RuleData;
        TextTitle.Text = (rule is { IsEvent: true } ? TextEnum.UI_EVENT_DUNGEON_25 : TextEnum.UI_DungeonPartyRaidResult_1729).Text();
        ImageBossGrade.Sprite = DungeonLooks.SpriteOf(Raid.DataSource?.PartyRaidData?.BossGrade.ToBossGradeSprite());
        DungeonLooks.ShowIcon(ImageAttributeIcon, rule is null ? null : DungeonLooks.AttributeOf(rule));
        ResultObjects.ShowOnly((int)outcome.RaidResult - (int)PartyRaidResult.CLEARED);
        TextPlayTime.Text = Raid.ResultInfo.GetPlayTimeString();
        (TextCoin.Text, TextExp.Text) = ($"{outcome.Reward?.FixedCoin ?? 0:n0}", $"{outcome.Reward?.FixedExp ?? 0:n0}");
        ShowRating(outcome);
        if (outcome.Own is { } own)
        {
            ShowOwn(own.RaidRankingInfo);
            ShowBest(outcome.Members, own);
        }
        TellOfMail(outcome.Reward);
    }

    /// <summary>The ranking lies in the same place.</summary>
    public void OnClickRanking()
    {
        if (m_Outcome is not { } outcome)
            return;

        Owner.Active = false;
        var ranking = UIManager.instance.New<UI_DungeonPartyRaidResultRanking>();
        ranking.OnClosed.Add(() => Owner.Active = true);
        ranking.UpdateView(outcome);
    }

    public void OnClickOk() => SceneManager.instance.GoToNextScene(SceneManager.instance.Sequence.GetLastField());

    public override bool OnDownBackButton()
    {
        OnClickOk();
        return true;
    }

    protected override void WhenStarted() => RewardSlotHolder.AddOnClick(static item =>
    {
        UserDataStorage.LinkToContentsInfo.Value.NoWarkLinkToContents = true;
        UI_RewardPopupUtility.ShowPopup(item, 0, true, null);
    });

    private static void TellOfMail(RewardResultData? reward)
    {
        const float Seconds = 5;
        if (reward?.RewardToMailMessage is { Length: > 0 } mailed)
        {
            UI_SystemMessage.Show(mailed, playTime: Seconds);
            ChatManager.instance.Recv_SC_ChatMessage_System(mailed);
        }
        foreach (var line in reward?.RewardEventItemMessageList ?? [])
            UI_SystemMessage.Show(line, playTime: Seconds);
    }

    private void ShowOwn(RaidRankingInformation own)
    {
        (TextRankingNumber.Text, ImageRankingTop.Active) = ($"{own.Ranking + 1}", own.Ranking == 0);
        TextRankingScoreRatio.Text = $"{TextEnum.UI_DUNGEONPARTYRAIDRESULTREWARD_SCORE_RATIO.Text()}{own.ScoreRatio * 100:0}<size=14>%</size>";
        foreach (var (label, value) in TextRankingValues.Zip((long[])[own.AttackDamageAmount, own.HealAmount, own.AttackedDamageAmount, own.DeathCount]))
            label.Text = $"{value:n0}";
    }

    /// <summary>A supporter gets the same whatever the grade is.</summary>
    private void ShowRating(RaidOutcome outcome)
    {
        (TextRatingValue.Text, ImageRatingValue.Amount) = ($"{outcome.Rating}%", outcome.Rating / 100f);
        var (grade, isSupporter) = (IndunRulePartyRaidData.GetRatingType(outcome.Rating), outcome.Own is { IsSupport: true });
        TextRatingGrades.ShowOnly(isSupporter ? -1 : (int)grade);
        (EffectA.Active, EffectS.Active) = (!isSupporter && grade == RatingTypes.A, !isSupporter && grade == RatingTypes.S);
        if (Raid.DataSource?.PartyRaidData is not { } raid)
            return;

        var (type, index, amount) = isSupporter
            ? (raid.SupportRewardType, raid.SupportRewardRefIndex, raid.SupportRewardAmount)
            : (raid.GetRewardType(grade), raid.GetRewardRefIndex(grade), raid.GetRewardAmount(grade));
        RewardSlotHolder.UpdateView(RewardItem.CreateRewardItem(type, index, amount, CharacterManager.instance.SelectedCharacterIndex.Value, isUnique: false));
    }

    private void ShowBest(List<PartyRaidMemberInformation> members, PartyRaidMemberInformation own)
    {
        Func<RaidRankingInformation, long>[] figures =
            [static member => member.Score, static member => member.AttackDamageAmount, static member => member.HealAmount, static member => member.AttackedDamageAmount];
        foreach (var (row, figure) in BestMembers.Zip(figures))
        {
            // The player wins a tie.
            var best = members.Prepend(own).MaxBy(member => figure(member.RaidRankingInfo))!;
            var value = figure(best.RaidRankingInfo);
            row.UpdateView(value > 0 ? best : null, value);
        }
    }
}

/// <summary>Who did most of something.</summary>
public sealed class UI_RaidBestMember : BComponent
{
    public Image ImageJob;
    public Label ServerName;
    public Label TextName;
    public Label TextValue;

    /// <param name="member">Null when nobody did any.</param>
    public void UpdateView(PartyRaidMemberInformation? member, long value)
    {
        ImageJob.Enabled = member is not null;
        ImageJob.Sprite = member is null ? null : UtilCode.GetIconByCharacterClassEmblem(member.CharacterTableIndex);
        ServerName.Text = member is null ? "" : DomainManager.instance.GetServerNameByCharacterNumber(member.CharacterNumber);
        TextName.Text = member?.CharacterName ?? TextEnum.UI_DUNGEONPARTYRAIDRESULTREWARD_NONE.Text();
        TextValue.Text = $"{value:n0}";
    }
}
