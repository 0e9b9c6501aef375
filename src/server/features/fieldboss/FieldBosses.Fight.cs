namespace Server;

// The boss's attacks, the squad of those who fight it, and their grades by the damage that they deal.
internal sealed partial class FieldBosses
{
    private const E_SQUAD_TYPE BossSquad = E_SQUAD_TYPE.NORMAL_FIELD_BOSS_SUQAD;

    public static bool HasEnemyBoss(PlayerActor player) => player.Host.State<Stage>().Fights.Exists(fight => player.IsEnemyOf(fight.Boss));

    private static Fight? FightOf(Actor boss) => boss is Monster ? boss.Host.State<Stage>().Fights.Find(fight => fight.Boss == boss) : null;

    private static void TellGrade(PlayerActor player, Opening opening, FieldBossRewardGrade grade) =>
        player.Send(new SC_FieldBossRewardGrade { actorId = player.Id, openTimeLocal = ServerClock.ToEpoch(opening.Open), grade = grade });

    private static void JoinSquad(PlayerActor player, CS_LocalPartyEnter request)
    {
        if (request.squadType != BossSquad || player.Squad.Type != E_SQUAD_TYPE.NONE ||
            player.Host.State<Stage>().Fights.Find(fight => player.IsEnemyOf(fight.Boss)) is not { } fight)
        {
            return;
        }

        var zone = player.Host.IndexOf(fight.Boss.Zone.Row.ID);
        player.JoinSquad(BossSquad, zone);
        if (fight.Damage.TryAdd(player.Character.Number, 0))
            player.Send(new SC_FieldBossZoneStartEnterEvent { zoneIndex = (uint)zone });
    }

    private void LeaveSquad(PlayerActor player, CS_LocalPartyExit request)
    {
        if (request.squadType != BossSquad || player.Squad.Type != BossSquad)
            return;

        player.JoinSquad(E_SQUAD_TYPE.NONE, 0);
        World.Get<Parties>().Regroup(player);
    }

    private FieldBossRewardData? PrizeFor(Fight fight, long damage) => Tables.Rows<FieldBossRewardData>()
        .Where(row => row.BossIndex == fight.Boss.Row.Index && row.RewardMinDamage <= damage)
        .MaxBy(row => row.RewardGrade);

    private void CountDamage(Attacked attacked)
    {
        if (FightOf(attacked.Victim) is not { } fight || attacked.Attacker.Controller is not { } player)
            return;

        var before = fight.Damage.GetValueOrDefault(player.Character.Number);
        fight.Damage[player.Character.Number] = before + attacked.Amount;
        if (PrizeFor(fight, before + attacked.Amount) is { } prize && prize != PrizeFor(fight, before))
            TellGrade(player, fight.Opening, prize.RewardGrade);
    }

    private void OnDied(Died died)
    {
        if (FightOf(died.Victim) is not { } fight)
            return;

        defeats[(fight.Channel, fight.Boss.Id)] = fight.Opening.Open;
        End(fight, isTimeOut: false);
    }

    private void End(Fight fight, bool isTimeOut)
    {
        var host = fight.Boss.Host;
        host.State<Stage>().Fights.Remove(fight);
        foreach (var player in host.Players)
        {
            if (fight.Damage.GetValueOrDefault(player.Character.Number) is > 0 and var damage)
                Settle(fight, player, damage, isTimeOut);
        }
    }

    /// <summary>A character is paid once in an opening, on however many channels it fights.</summary>
    private void Settle(Fight fight, PlayerActor player, long damage, bool isTimeOut)
    {
        var (prize, record) = (PrizeFor(fight, damage), player.Character.State<FieldBossRecord>());
        var reward = Reward.Of(E_REWARD_TYPE.COIN, 0);
        if (prize is not null && record.OpenTime != fight.Opening.Open)
        {
            (record.OpenTime, record.Grade) = (fight.Opening.Open, prize.RewardGrade);
            reward = Reward.Of(prize.RewardType, prize.RewardAmount, prize.RewardRefIndex);
            World.Get<KillRewards>().Give(player, E_REWARD_WHY.FIELD_BOSS, reward);
        }

        player.Send(new SC_FieldBossPlayResult
        {
            isBossTimeOut = isTimeOut,
            reward = reward,
            damage = int.CreateSaturating(damage),
            rank = sbyte.CreateSaturating(1 + fight.Damage.Values.Count(other => other > damage)),
            grade = prize?.RewardGrade ?? FieldBossRewardGrade.NONE,
        });
    }

    private sealed record Fight(Monster Boss, Opening Opening, int Channel)
    {
        /// <summary>By character number.</summary>
        public Dictionary<long, long> Damage { get; } = [];

        public BossOrders Orders { get; } = new(Boss);
    }
}
