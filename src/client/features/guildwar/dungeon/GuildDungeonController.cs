/// <summary>Follows one run of the guild's dungeon, which is a raid with a score board of its own.</summary>
public sealed class GuildDungeonController : PartyRaidController
{
    /// <summary>The floor that is played.</summary>
    public GuildDungeonRuleDataPair? Floor
    {
        get;
        set
        {
            // DataSource is replaced together with the floor, so the two cannot disagree; null
            // clears both.
            field = value;
            DataSource = value is null ? null : new(value.MapIndex, value.SceneData, value.RuleData, PartyRaidData: null);
        }
    }

    protected override UI_PlayButtonSystem? PlayButtons => UIPage_InGameGuildDungeon.UICollection.PlayButtonSystem;

    protected override int? TimeLimitSec => Floor?.GuildDungeonData?.TimeLimitSec;

    /// <summary>
    /// Without a floor or its rule there is no countdown, hence 0.
    /// </summary>
    protected override int SecondsOfCountdown => Floor?.RuleData?.Cutscene321PlayTime ?? 0;

    protected override bool HasBanner => SceneManager.instance.IsGuildDungeonScene();

    /// <summary>
    /// The base knows only the states of a party raid, so those of this dungeon are moved over by
    /// their distance from the first. The second state after GUILD_DUNGEON_ENTER_SCENE becomes the
    /// second after PARTY_RAID_ENTER_SCENE. Both groups must therefore keep the same order without
    /// gaps between them; states outside the range pass unchanged.
    /// </summary>
    public override void UpdateFieldState(FIELD_STATE state, float remainSeconds) => base.UpdateFieldState(
        state is >= FIELD_STATE.GUILD_DUNGEON_ENTER_SCENE and <= FIELD_STATE.GUILD_DUNGEON_FINISH
            ? FIELD_STATE.PARTY_RAID_ENTER_SCENE + (state - FIELD_STATE.GUILD_DUNGEON_ENTER_SCENE)
            : state,
        remainSeconds);

    public void UpdateScore(HostPlayerContextGuildDungeon[] players)
    {
        foreach (var player in players)
        {
            var number = (long)player.charNo;
            // A player seen for the first time is added, so the lookup below finds an entry.
            // Players missing from the array keep their last figures.
            if (Members.Get(number) is null)
                Members.Add(new() { CharacterNumber = number, CharacterName = player.charNick, CharacterTableIndex = (int)player.charIndex });
            var figures = Members.Get(number)!.RaidRankingInfo;
            (figures.AttackDamageAmount, figures.HealAmount, figures.DeathCount) = (player.attackDamageAmount, player.healAmount, player.deathCount);
            (figures.Contribution, figures.Bonus, figures.Score) = (player.contribution, player.bonus, player.score);
        }
        // Ranks once, after all figures are in; within the loop it would compare new scores with
        // old ones.
        Members.Rank();
    }

    protected override void Ask(bool hasResult)
    {
        if (!SceneManager.instance.IsGuildDungeonScene())
            return;
        // With the result at hand only the field state is still asked for, otherwise the result
        // itself.
        if (hasResult)
            PacketFlow_GuildDungeon.CS_GuildDungeonFieldStateRequest();
        else
            PacketFlow_GuildDungeon.CS_GuildDungeonResultRequest();
    }

    /// <summary>
    /// The cast throws for any other kind of result, so the base must be given a GuildDungeonResult
    /// here.
    /// </summary>
    protected override void ShowBanner(UI_DungeonPartyRaidResult banner, PartyRaidResult result) => banner.UpdateView((GuildDungeonResult)result);

    /// <summary>
    /// The ranking is taken from Members and ResultInfo, not from the argument, so both have to be
    /// up to date before this is called.
    /// </summary>
    protected override void ShowReward(PartyRaidResult raidResult) =>
        UIManager.instance.New<UI_GuildDungeonResultRanking>().UpdateView(Members.Ranked, ResultInfo, Floor?.GuildDungeonData);
}
