using StatusTypes = StatusData.StatusTypes;

namespace Server;

/// <summary>
/// Those who fought a monster share its experience and gold by the damage that they dealt; a party nearby divides its share
/// evenly. Each draws his own loot.
/// </summary>
internal sealed class KillRewards : Feature
{
    private const int ExperiencePerLevel = 10, BossFactor = 25;
    private const float PartyReach = 30;

    protected override void Register() => When<Died>(died =>
    {
        if (died.Victim is Monster monster)
            Share(monster);
    });

    /// <summary>For what is found in the field without a kill; the client shows it like a monster's loot, and the prize of a boss side by side. A run that gives such a prize has cost its ticket.</summary>
    public void Give(PlayerActor player, E_REWARD_WHY why, Reward reward)
    {
        var type = why == E_REWARD_WHY.FIELD_BOSS ? KillMobRewardType.BOSS_DAILY : KillMobRewardType.NORMAL;
        if (reward.amount == 0)
            return;
        Runs.Keep(player.Character, new());
        Give(player, why, reward, new SC_KillMobReward { type = type }, goldRate: 1);
    }

    private void Share(Monster monster)
    {
        var shares = monster.Threat
            .Where(fighter => fighter.Value > 0)
            .GroupBy(fighter => fighter.Key as PlayerActor ?? (fighter.Key as Bot)?.Master, fighter => (double)fighter.Value)
            .Where(share => share.Key is null || share.Key.Player.Actor == share.Key)
            .ToList();

        // What a guard has done is nobody's gain.
        var total = shares.Sum(share => share.Sum());
        var parts = new Dictionary<PlayerActor, double>();
        foreach (var share in shares.Where(share => share.Key is not null))
        {
            var companions = CompanionsOf(share.Key!, monster);
            foreach (var player in companions)
                parts[player] = parts.GetValueOrDefault(player) + share.Sum() / total / companions.Count;
        }
        foreach (var (player, part) in parts)
            Pay(player, monster, part);
    }

    /// <summary>The player, and those of his party who are near the monster.</summary>
    private List<PlayerActor> CompanionsOf(PlayerActor player, Monster monster) => World.Get<Parties>().Of(player.Character) is { } party
        ? [.. monster.Host.Players.Where(other => other == player
            || (party.Has(other.Character) && !other.IsDead && other.Position.DistanceTo(monster.Position) <= PartyReach))]
        : [player];

    private void Pay(PlayerActor player, Monster monster, double share)
    {
        var (row, vigor) = (monster.Row, World.Get<Vigors>().ConditionOf(player.Character));
        var loot = Reward.Of(row.RewardType, row.RewardAmount, row.RewardRefIndex);
        // In a dungeon they carry no more than in a field; in a battle that is what is fought for.
        if (player.Host.Rules is Battle && loot.amount > 0)
            Runs.Keep(player.Character, new());
        var factor = row.Type is E_MOB_TYPE.BOSS or E_MOB_TYPE.FIELD_BOSS ? BossFactor : 1;
        var notice = new SC_KillMobReward
        {
            dwFieldMobIndex = (uint)monster.FieldObjectIndex,
            nRewardExp = (int)Math.Round(ExperiencePerLevel * (row.Level + 1) * factor * Rate(StatusTypes.HuntEXPRate, vigor.ExpRatePercent)),
        };
        Give(player, E_REWARD_WHY.FIELD_MOB, loot, notice, Rate(StatusTypes.HuntGoldRate, vigor.CoinRatePercent), vigor.ItemDropRatePercent);
        World.Raise(new Deed(player.Character, DeedKind.Killed, row.Index) { Victim = monster });

        double Rate(StatusTypes bonus, uint percent) => share * (1 + player.GetValue(bonus)) * percent / 100;
    }

    private void Give(PlayerActor player, E_REWARD_WHY why, Reward reward, SC_KillMobReward notice, double goldRate, uint dropPercent = 100)
    {
        var drawn = World.Get<Packages>().Open(player.Character, reward).ToLookup(part => part.type == E_REWARD_TYPE.COIN);
        notice.nRewardCoin = (int)Math.Round(drawn[true].Sum(coins => coins.amount) * goldRate);
        Reward[] loot = [.. drawn[false].Where(_ => dropPercent >= 100 || World.Random.Next(100) < dropPercent)];

        // The client adds these amounts, so they come before the totals of a new level. The message fills its list up with empty rewards.
        notice.pReward = loot;
        player.Send(notice);
        var result = World.Grant(player.Character, why, [Reward.Of(E_REWARD_TYPE.COIN, notice.nRewardCoin), Reward.Of(E_REWARD_TYPE.EXP, notice.nRewardExp), .. loot]);
        Inventory.SendItems(player.Player, result);
        if (loot.Any(part => part.type != E_REWARD_TYPE.ITEM))
            player.Send(new SC_RewardToInvenResult { result = E_RESULT.SUCCESSED, invenResult = result with { rewardInvenItemArrCount = 0, rewardInvenItemArr = [] } });
    }
}
