/*
 * Shows how a raid ended, for party raids, guild dungeons and guild hall raids alike. Each
 * UpdateView picks an icon and a title and passes the result as a number to Show, which turns on
 * the one item made for that ending. When that item has closed, its Completed event raises the
 * banner's own, for which the owner waits.
 */
using Engine;
using static SystemDefine.SpecialSpriteNames;

/// <summary>The banner at the end of a raid. Its owner goes on when it has gone.</summary>
[PlainTemplate(false)]
public sealed class UI_DungeonPartyRaidResult : UIBase, IBanner
{
    public UI_DungeonPartyRaidResultItem m_ResultItemCleared;
    public UI_DungeonPartyRaidResultItem m_ResultItemFailedAllDie;
    public UI_DungeonPartyRaidResultItem m_ResultItemFailedTimeout;

    public XAction Completed { get; } = new();

    public void UpdateView(PartyRaidResult result, IndunRulePartyRaidData.BossGradeTypes bossGrade) =>
        Show((int)result, bossGrade.ToBossGradeSprite(), TextEnum.UI_ARENA_RAID_DUNGEON, isReported: true);

    public void UpdateView(GuildDungeonResult result) => Show((int)result, PictogramGuildDungeon, TextEnum.UI_GUILDMAIN_1, isReported: true);

    public void UpdateView(E_GUILD_HALL_RAID_RESULT result) => Show((int)result, GuildHallRaidIcon, TextEnum.GUILD_HIDEOUT_Raid_Title, isReported: false);

    /// <param name="result">All three kinds of raid number their ends alike.</param>
    private void Show(int result, string iconName, TextEnum title, bool isReported)
    {
        // The number is read as a PartyRaidResult whichever enum it came from, so the other two
        // must keep the same values for cleared, all dead and time out.
        var item = (PartyRaidResult)result switch
        {
            PartyRaidResult.CLEARED => m_ResultItemCleared,
            PartyRaidResult.FAILED_ALL_DIE => m_ResultItemFailedAllDie,
            PartyRaidResult.FAILED_TIME_OUT => m_ResultItemFailedTimeout,
            _ => null,
        };
        // Covers both a result without a case and an item that does not exist. Either way no item
        // is shown, and a guild hall result is not logged.
        if (!item.Exists())
        {
            if (isReported)
                CrashReporter.instance.LogException(new NotSupportedException($"not supported type : {(PartyRaidResult)result}"));
            return;
        }

        item.Owner.Active = true;
        // Linked before the item is shown, so its closing cannot be missed.
        item.Completed.Add(Completed.DoEach);
        item.Show(DungeonLooks.SpriteOf(iconName), title.Text());
    }
}

public sealed class UI_DungeonPartyRaidResultItem : UI_TweenEffectItem
{
    public Image m_ImageBossGrade;
    public Label m_TextTitle;

    /// <summary>Seconds between opening and closing.</summary>
    public float m_ShowDuration = 3;

    public XAction Completed { get; } = new();

    public void Show(Sprite? icon, string title)
    {
        (m_ImageBossGrade.Sprite, m_TextTitle.Text) = (icon, title);
        Show(m_ShowDuration);
    }

    /// <summary>
    /// Passes the end of the closing on to the banner, which listens to Completed.
    /// </summary>
    protected override void OnCloseComplete() => Completed.DoEach();
}
