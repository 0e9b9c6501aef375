/*
 * Shows how a guild hall raid ended, on two popups that share a header and a way of hiding. Both
 * read their figures from GuildHallManager. The reward screen shows the player's own part and the
 * four best members, and its rank button hides it and opens or reveals the ranking. Confirming on
 * the ranking hides that and reveals the reward screen again. Closing the reward screen closes
 * both and clears the ranking data, so the views must be filled before that.
 */
using System.Numerics;
using Engine;

/// <summary>What both screens after a fight in the hall say first: how it ended and how long it took.</summary>
public abstract class GuildRaidResultScreen : UIPopup
{
    /// <summary>
    /// Set by HideUI. ShowUI puts the screen here, so it must follow a HideUI; before the first one
    /// this is the zero vector.
    /// </summary>
    private Vector3 m_OriginalPosition;

    public SceneObject m_TarskBackground, m_HollinBackground;
    public SceneObject m_WinObject, m_TimeoverObject, m_LoseObject;
    public Label m_BattleTimeText;

    protected static GuildHallManager Hall => GuildHallManager.instance;

    public void ShowUI() => Owner.LocalPosition = m_OriginalPosition;

    public abstract void OnClickConfirm();

    /// <summary>
    /// Back does what confirm does: on the ranking it returns to the reward screen, on the reward
    /// screen it closes.
    /// </summary>
    public override bool OnDownBackButton()
    {
        OnClickConfirm();
        return true;
    }

    /// <summary>Out of sight, until <see cref="ShowUI"/>.</summary>
    protected void HideUI()
    {
        // Saved before the move, or the hidden place itself would be remembered. For the same
        // reason each HideUI needs a ShowUI before the next one.
        m_OriginalPosition = Owner.LocalPosition;
        Owner.LocalPosition = new(UIManager.INVALID_POSITION, 0);
    }

    protected void ShowHeader()
    {
        // Without a selected realm the index falls back to 0. A value that is neither TARSK nor
        // HOLLIN leaves both backgrounds off.
        var realm = (E_REALM)(UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? 0);
        (m_TarskBackground.Active, m_HollinBackground.Active) = (realm == E_REALM.TARSK, realm == E_REALM.HOLLIN);
        // The three signs exclude one another, and any other result leaves all of them off.
        m_WinObject.Active = Hall.RaidResult == E_GUILD_HALL_RAID_RESULT.CLEARED;
        m_LoseObject.Active = Hall.RaidResult == E_GUILD_HALL_RAID_RESULT.FAILED_ALL_DIE;
        m_TimeoverObject.Active = Hall.RaidResult == E_GUILD_HALL_RAID_RESULT.FAILED_TIME_OUT;
        // Cut to whole seconds before it is split: 125 gives 2 minutes and 5 seconds.
        m_BattleTimeText.Text = StringUtil.ToTimeFormat((int)Hall.RaidBattleSeconds / 60, (int)Hall.RaidBattleSeconds % 60);
    }
}

/// <summary>The player's part in the fight, his reward, and the best of the guild.</summary>
public sealed class UI_GuildRaidResultReward : GuildRaidResultScreen
{
    public Label m_MyRankText, m_MyScoreRatioText;
    public SceneObject m_TopRankMarker;

    /// <summary>Damage, healing, damage taken, deaths.</summary>
    public Label[] m_MyBattleStatTexts = [];
    public UI_ItemSlotHolder m_RewardSlotHolder;

    /// <summary>From S to C.</summary>
    public SceneObject[] m_GradeObjects = [];
    public Label m_GradeRatioText;
    public Image m_GradeRatioImage;

    /// <summary>The best by score, damage and healing, and who took most damage.</summary>
    public UI_GuildRaidResultRewardItem[] m_RankingItems = [];

    public void UpdateView()
    {
        ShowHeader();
        var rows = Hall.GetRaidRankingDataCollection();
        // ShowBest(0) below takes the first row of this order; ShowMine works with any order.
        rows.SortByScore();
        ShowMine(rows);
        // With no amount the holder is given null instead of an item. Otherwise a character must
        // be selected, since its table index is read without a check.
        m_RewardSlotHolder.UpdateView(Hall.RaidReward.amount > 0
            ? RewardItem.CreateRewardItem(Hall.RaidReward, CharacterManager.instance.GetSelectedCharacterObjectData()!.CharacterTableIndex)
            : null);
        // Index 0 stands for S, and each step below S in the enum's value moves one place on: a
        // grade one lower lights index 1. A grade outside the array lights none.
        foreach (var (index, medal) in m_GradeObjects.Index())
            medal.Active = index == FieldBossRewardGrade.S - Hall.RaidGrade;
        m_GradeRatioText.Text = $"{Hall.RaidRating}%";
        // Percent to fraction: 85 fills 0.85 of the image.
        m_GradeRatioImage.Amount = Hall.RaidRating * 0.01f;

        ShowBest(0, static row => row.Score);
        // Each sort must stand directly before its ShowBest, which takes whatever row is first at
        // that moment.
        rows.SortByAttackDamage();
        ShowBest(1, static row => row.AttackDamageAmount);
        rows.SortByHeal();
        ShowBest(2, static row => row.HealAmount);
        rows.SortByAttackedDamage();
        ShowBest(3, static row => row.AttackedDamageAmount);

        void ShowBest(int place, Func<RaidRankingData, int> value)
        {
            // With no first row the place is switched off and not filled.
            m_RankingItems[place].Owner.Active = rows.GetData(0) is RaidRankingData;
            if (rows.GetData(0) is RaidRankingData best)
                m_RankingItems[place].SetData(best, value(best));
        }
    }

    public void OnClickShowRank()
    {
        HideUI();
        // The var pattern matches null as well, so Exists is the real test. A loaded ranking was
        // hidden by its own confirm and needs only to be put back; a new one must also be filled.
        if (UIManager.instance.GetLoadedUI<UI_GuildRaidResultRanking>() is var ranking && ranking.Exists())
            ranking.ShowUI();
        else
            UIManager.instance.Open<UI_GuildRaidResultRanking>().UpdateView();
    }

    public override void OnClickConfirm() => Close();

    public override void Close()
    {
        base.Close();
        // The ranking may still be loaded out of sight, so it is closed here, before the rows that
        // it shows are cleared.
        if (UIManager.instance.GetLoadedUI<UI_GuildRaidResultRanking>() is var ranking && ranking.Exists())
            ranking.Close();
        Hall.ClearRaidRankingData();
    }

    private void ShowMine(RaidRankingDataCollection rows)
    {
        // Stays null when none of the rows is the player's; the texts below then show a dash or
        // nothing.
        RaidRankingData? me = null;
        // A long, so that many int scores can be added without overflow.
        long sum = 0;
        foreach (var row in rows)
        {
            sum += row.Score;
            me = row.IsMe ? row : me;
        }

        m_MyRankText.Text = me is null ? "-" : $"{me.Ranking}";
        m_TopRankMarker.Active = me?.Ranking == 1;
        // 100L makes the product a long, as a score of 30,000,000 times 100 would not fit an int.
        // The division cuts off: 1 of 3 gives 33%. A sum below 1 gives 0 and avoids dividing by
        // zero.
        m_MyScoreRatioText.Text = me is null ? "" : $"{TextEnum.UI_DUNGEONPARTYRAIDRESULTREWARD_SCORE_RATIO.Text()}{(sum < 1 ? 0 : me.Score * 100L / sum)}%";
        int[] figures = me is null ? [] : [me.AttackDamageAmount, me.HealAmount, me.AttackedDamageAmount, me.DeathCount];
        // Labels beyond the figures are emptied, which for a player without a row means all of
        // them.
        foreach (var (index, text) in m_MyBattleStatTexts.Index())
            text.Text = index < figures.Length ? StringUtil.StringThousandsSeperate(figures[index]) : "";
    }
}

/// <summary>The best member in one respect.</summary>
public sealed class UI_GuildRaidResultRewardItem : BComponent
{
    public Image m_JobIconImage;
    public Label m_NicknameText, m_ValueText;

    /// <summary>
    /// The caller picks the value, because the row alone does not tell in which respect it is the
    /// best.
    /// </summary>
    public void SetData(RaidRankingData row, int value)
    {
        GuildLooks.ShowClass(row.CharacterIndex, m_JobIconImage);
        (m_NicknameText.Text, m_ValueText.Text) = (row.Name, StringUtil.StringThousandsSeperate(value));
    }
}

/// <summary>All who fought, the best first.</summary>
public sealed class UI_GuildRaidResultRanking : GuildRaidResultScreen
{
    public UI_ScrollViewTemplate m_ScrollView;

    public void UpdateView()
    {
        ShowHeader();
        var rows = Hall.GetRaidRankingDataCollection();
        // Sorted again here, because the reward screen ends with the rows ordered by damage taken.
        rows.SortByScore();
        m_ScrollView.SetDataSource(rows);
        m_ScrollView.UpdateRect(true);
    }

    /// <summary>
    /// Hides instead of closing, so the rank button can bring this screen back without filling it
    /// again.
    /// </summary>
    public override void OnClickConfirm()
    {
        HideUI();
        if (UIManager.instance.GetLoadedUI<UI_GuildRaidResultReward>() is var reward && reward.Exists())
            reward.ShowUI();
    }
}

public sealed class UI_GuildRaidResultRankingSlot : ScrollViewSlot
{
    public SceneObject m_IsMeMarker, m_TopRankMarker;
    public Label m_RankText, m_NameText, m_ScoreText, m_AttackDamageText, m_HealText, m_AttackedDamageText, m_DeathCountText;
    public Image m_JobIconImage;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Anything but a ranking row leaves the slot as it was.
        if (data is not RaidRankingData row)
            return;
        (m_IsMeMarker.Active, m_TopRankMarker.Active) = (row.IsMe, row.Ranking == 1);
        GuildLooks.ShowClass(row.CharacterIndex, m_JobIconImage);
        (m_RankText.Text, m_NameText.Text) = ($"{row.Ranking}", row.Name);
        m_ScoreText.Text = StringUtil.StringThousandsSeperate(row.Score);
        m_AttackDamageText.Text = StringUtil.StringThousandsSeperate(row.AttackDamageAmount);
        m_HealText.Text = StringUtil.StringThousandsSeperate(row.HealAmount);
        m_AttackedDamageText.Text = StringUtil.StringThousandsSeperate(row.AttackedDamageAmount);
        m_DeathCountText.Text = StringUtil.StringThousandsSeperate(row.DeathCount);
    }
}
