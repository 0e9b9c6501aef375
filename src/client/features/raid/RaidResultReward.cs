using Engine;
using RatingTypes = IndunRulePartyRaidData.RatingTypes;

/// <summary>How a raid ended.</summary>
/// <param name="Members">The best first.</param>
/// <param name="Rating">In per cent.</param>
public sealed record RaidOutcome(List<PartyRaidMemberInformation> Members, RewardResultData? Reward, byte Rating, PartyRaidResult RaidResult, string PlayTime)
{
    public TextEnum Title { get; init; } = TextEnum.UI_DungeonPartyRaidResult_1729;

    /// <summary>A stage's own words for its end; null for the usual ones.</summary>
    public string? Words { get; init; }

    /// <summary>The boss's grade, or the stage's sign.</summary>
    public string? Icon { get; init; }

    /// <summary>Missing when the server did not list the player.</summary>
    public PartyRaidMemberInformation? Own => Members.Find(static member => member.IsPlayer);

    /// <param name="labels">Cleared, all dead and out of time.</param>
    public void ShowResult(SceneObject[] labels)
    {
        var shown = (int)RaidResult - (int)PartyRaidResult.CLEARED;
        labels.ShowOnly(shown);
        if (Words is not null)
            labels[shown].Get<Label>()!.Text = Words;
    }
}

/// <summary>What every raid says at its end: the player's figures, the best of those who fought, and the grade that they have reached.</summary>
public abstract class RaidResultReward : UIPopup, INotice
{
    private RaidOutcome? m_Outcome;

    /// <summary>The backgrounds of the realms.</summary>
    public SceneObject PanelTarsk, PanelHollin;
    public SceneObject[] ResultObjects = [];
    public Label TextPlayTime;

    public Label TextRankingNumber;
    public SceneObject ImageRankingTop;
    public Label TextRankingScoreRatio;

    /// <summary>Damage, healing, damage taken and deaths.</summary>
    public Label[] TextRankingValues = [];

    /// <summary>S, A, B and C.</summary>
    public SceneObject[] TextRatingGrades = [];
    public SceneObject EffectA;
    public SceneObject EffectS;
    public Label TextRatingValue;
    public Image ImageRatingValue;
    public UI_ItemSlotHolder RewardSlotHolder;

    /// <summary>In its place, what a package has come to: the player gets no chest.</summary>
    [Optional] public UI_ScrollViewTemplate? WonItems;

    /// <summary>Score, damage, healing and damage taken.</summary>
    public UI_RaidBestMember[] BestMembers = [];

    public void OnClickRanking() => ShowRanking<UI_DungeonPartyRaidResultRanking>();

    protected override void WhenStarted() => RewardSlotHolder.AddOnClick(UI_GameResult_Dungeon.rewardIcon_Click);

    /// <summary>The ranking lies in the same place.</summary>
    protected void ShowRanking<T>() where T : RaidResultRanking
    {
        if (m_Outcome is not { } outcome)
            return;

        Owner.Active = false;
        var ranking = UIManager.instance.New<T>();
        ranking.OnClosed.Add(() => Owner.Active = true);
        ranking.UpdateView(outcome);
    }

    protected void ShowPrize(RewardInformation? prize, RewardResultData? won)
    {
        var isPackage = prize?.Type == E_REWARD_TYPE.PACKAGE && won?.RewardItems.Count > 0;
        RewardSlotHolder.Owner.Active = prize is not null && !isPackage;
        if (prize is not null)
            RewardSlotHolder.UpdateView(RewardItem.CreateRewardItem(prize, CharacterManager.instance.SelectedCharacterIndex.Value));
        if (!WonItems.Exists())
            return;

        WonItems.Owner.Active = isPackage;
        WonItems.SetData(isPackage ? won!.RewardItems : []);
        WonItems.SetOnClickSlot(static (_, item) => UI_GameResult_Dungeon.rewardIcon_Click((RewardItem)item!));
    }

    /// <param name="grade">Null for none.</param>
    protected void ShowOutcome(RaidOutcome outcome, RatingTypes? grade)
    {
        m_Outcome = outcome;
        (PanelTarsk.Active, PanelHollin.Active) = (SceneDataTable.SelectedRealm == E_REALM.TARSK, SceneDataTable.SelectedRealm == E_REALM.HOLLIN);
        outcome.ShowResult(ResultObjects);
        TextPlayTime.Text = outcome.PlayTime;
        (TextRatingValue.Text, ImageRatingValue.Amount) = ($"{outcome.Rating}%", outcome.Rating / 100f);
        TextRatingGrades.ShowOnly((int?)grade ?? -1);
        (EffectA.Active, EffectS.Active) = (grade == RatingTypes.A, grade == RatingTypes.S);
        (TextRankingNumber.Text, ImageRankingTop.Active) = ("-", false);
        if (outcome.Own is { } own)
            ShowOwn(own.RaidRankingInfo);
        ShowBest(outcome.Members);
    }

    private void ShowOwn(RaidRankingInformation own)
    {
        (TextRankingNumber.Text, ImageRankingTop.Active) = ($"{own.Ranking + 1}", own.Ranking == 0);
        TextRankingScoreRatio.Text = $"{TextEnum.UI_DUNGEONPARTYRAIDRESULTREWARD_SCORE_RATIO.Text()}{own.ScoreRatio * 100:0}<size=14>%</size>";
        foreach (var (label, value) in TextRankingValues.Zip((long[])[own.AttackDamageAmount, own.HealAmount, own.AttackedDamageAmount, own.DeathCount]))
            label.Text = $"{value:n0}";
    }

    private void ShowBest(List<PartyRaidMemberInformation> members)
    {
        Func<RaidRankingInformation, long>[] figures =
            [static member => member.Score, static member => member.AttackDamageAmount, static member => member.HealAmount, static member => member.AttackedDamageAmount];
        foreach (var (row, figure) in BestMembers.Zip(figures))
        {
            // The player wins a tie.
            var best = members.OrderByDescending(static member => member.IsPlayer).MaxBy(member => figure(member.RaidRankingInfo));
            var value = best is null ? 0 : figure(best.RaidRankingInfo);
            row.UpdateView(value > 0 ? best : null, value);
        }
    }
}

/// <summary>Who did most of something.</summary>
public sealed class UI_RaidBestMember : BComponent
{
    /// <summary>The realm of whoever it was, or else the player's.</summary>
    public SceneObject ImageRealmTarsk, ImageRealmHollin;
    public Image ImageJob;
    public Label ServerName;
    public Label TextName;
    public Label TextValue;

    /// <param name="member">Null when nobody did any.</param>
    public void UpdateView(PartyRaidMemberInformation? member, long value)
    {
        var realm = (E_REALM)(CharacterDataTable.instance.GetItemFromPool(member?.CharacterTableIndex ?? CharacterManager.instance.SelectedCharacterIndex.Value)?.Realm ?? 0);
        (ImageRealmTarsk.Active, ImageRealmHollin.Active) = (realm == E_REALM.TARSK, realm == E_REALM.HOLLIN);
        ImageJob.Enabled = member is not null;
        ImageJob.Sprite = member is null ? null : UtilCode.GetIconByCharacterClassEmblem(member.CharacterTableIndex);
        ServerName.Text = member is null ? "" : DomainManager.instance.GetServerNameByCharacterNumber(member.CharacterNumber);
        TextName.Text = member?.CharacterName ?? TextEnum.UI_DUNGEONPARTYRAIDRESULTREWARD_NONE.Text();
        TextValue.Text = $"{value:n0}";
    }
}
