namespace Server;

/// <summary>What a character has earned from the last boss that it was paid for.</summary>
internal sealed class FieldBossRecord
{
    public DateTime OpenTime { get; set; }
    public FieldBossRewardGrade Grade { get; set; }

    /// <summary>The best that it has reached in an opening, on whatever channel.</summary>
    public DateTime ReachedIn { get; set; }
    public FieldBossRewardGrade Reached { get; set; }
}

/// <summary>The fight against a boss of a field. Everybody who has hurt it is paid, by how much that was; by mail if he is gone when it ends.</summary>
/// <param name="kind">Bosses of one kind and opening pay a character once, on however many channels it fights.</param>
internal sealed class BossFight(Monster boss, string kind, DateTime opened, DateTime ends, Func<Character, FieldBossRecord> recordOf)
{
    private readonly List<Bot> called = [];

    public Monster Boss => boss;

    public DateTime Opened => opened;

    /// <summary>By character number.</summary>
    public Dictionary<long, long> Damage { get; } = [];

    public BossOrders Orders { get; } = new(boss);

    /// <summary>They have answered calls for help. One leaves with the player who called him.</summary>
    private List<Bot> Mercenaries => [.. boss.Host.Actors.OfType<Bot>().Where(called.Contains)];

    private World World => boss.Host.World;
    private string PrizeKey => $"{kind} {opened:s}";

    /// <param name="reached">By what the server no longer knows of, or on another channel.</param>
    public FieldBossRewardData? PrizeFor(long damage, FieldBossRewardGrade reached = FieldBossRewardGrade.NONE) => World.Tables.Rows<FieldBossRewardData>()
        .Where(row => row.BossIndex == boss.Row.Index && (row.RewardMinDamage <= damage || row.RewardGrade <= reached))
        .MaxBy(row => row.RewardGrade);

    /// <returns>The prize that the player has reached with this blow; null when it is none or the same as before.</returns>
    public FieldBossRewardData? Count(PlayerActor player, long damage)
    {
        var hasHelped = Damage.TryGetValue(player.Character.Number, out var before);
        Damage[player.Character.Number] = before + damage;
        if (PrizeFor(before + damage) is not { } prize || hasHelped && prize == PrizeFor(before))
            return null;

        var record = recordOf(player.Character);
        if (record.ReachedIn != opened)
            (record.ReachedIn, record.Reached) = (opened, FieldBossRewardGrade.NONE);
        if (record.OpenTime != opened && record.Reached < prize.RewardGrade)
        {
            record.Reached = prize.RewardGrade;
            World.Get<Prizes>().Keep(PrizeKey, ends, player.Character, new([Reward.Of(prize.RewardType, prize.RewardAmount, prize.RewardRefIndex)]) { Text = TextEnum.BOSS_PRIZE_MAIL });
        }
        return prize;
    }

    /// <summary>Sends one who is not there yet.</summary>
    public void SendMercenary(PlayerActor caller)
    {
        var present = Mercenaries;
        var absent = World.Tables.Config(Keys.FieldBossMercenaries).IntArrayValue.Select(index => World.Tables.Find<BotData>(index)!)
            .FirstOrDefault(row => (E_REALM)row.Realm == caller.Realm && !present.Exists(bot => bot.Row == row));
        if (absent is not null)
            called.Add(World.Get<Bots>().Spawn(boss.Host, absent.Index, World.Get<Hosts>().FreePlaceAt(boss.Host, caller.Position), caller));
    }

    public void Settle(bool isTimeOut)
    {
        Mercenaries.ForEach(Bots.Dismiss);
        foreach (var player in boss.Host.Players)
        {
            if (Damage.GetValueOrDefault(player.Character.Number) is > 0 and var damage)
                World.TryPart(() => Settle(player, damage, isTimeOut));
        }
    }

    private void Settle(PlayerActor player, long damage, bool isTimeOut)
    {
        var (reward, record) = (Reward.Of(E_REWARD_TYPE.COIN, 0), recordOf(player.Character));
        var prize = PrizeFor(damage, record.ReachedIn == opened ? record.Reached : FieldBossRewardGrade.NONE);
        if (prize is not null && record.OpenTime != opened)
        {
            (record.OpenTime, record.Grade) = (opened, prize.RewardGrade);
            World.Get<Prizes>().Drop(PrizeKey, player.Character);
            reward = Reward.Of(prize.RewardType, prize.RewardAmount, prize.RewardRefIndex);
            World.Get<KillRewards>().Give(player, E_REWARD_WHY.FIELD_BOSS, reward);
        }

        player.Send(new SC_FieldBossPlayResult
        {
            isBossTimeOut = isTimeOut,
            reward = reward,
            damage = int.CreateSaturating(damage),
            rank = sbyte.CreateSaturating(1 + Damage.Values.Count(other => other > damage)),
            grade = prize?.RewardGrade ?? FieldBossRewardGrade.NONE,
        });
    }
}
