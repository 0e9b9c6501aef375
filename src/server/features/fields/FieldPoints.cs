/*
 * Counts the monsters a realm kills on each map through the day and rewards the realm's players
 * there when a kill carries the score to a threshold. Each death runs through Score, which updates
 * the shared FieldScores, answers the killer and hands out rewards through Give, while Tell posts
 * every figure. Scores are keyed by scene, so the channels of a map add to one total, and a new
 * day empties them all.
 */
namespace Server;

/// <summary>Today's scores.</summary>
internal sealed class FieldScores
{
    public Dictionary<int, Dictionary<E_REALM, int>> ByMap { get; } = [];
}

/// <summary>A realm scores on a field by its kills there. At each threshold, all of the realm who are on that field are rewarded.</summary>
internal sealed class FieldPoints : Feature
{
    private const int MonsterPoints = 1, BossPoints = 20;
    private const int BuffReward = 1, GoldReward = 2;

    // In place of the points obtained: the client posts nothing, or the reward.
    private const int ScoreOnly = -1, ThresholdReached = 0;

    protected override void Register()
    {
        OnInHost<CS_FieldPoint>((actor, _) => Tell(actor, ScoresOf(actor).GetValueOrDefault(actor.Realm), ScoreOnly));
        When<Died>(Score);
        When<DayBegan>(_ => World.State<FieldScores>().ByMap.Clear());
    }

    private static void Tell(PlayerActor actor, int score, int obtained) =>
        actor.Send(new SC_FieldPoint { mapIndex = (uint)actor.Host.Map.SceneID, fieldPoint = score, obtainPoint = obtained });

    private Dictionary<E_REALM, int> ScoresOf(PlayerActor actor) => World.State<FieldScores>().ByMap.AddIfNotContained(actor.Host.Map.SceneID);

    private void Score(Died died)
    {
        // A death counts only if a monster died, the killer has a controller and the map has a row
        // of field points.
        if (died is not { Victim: Monster monster, Killer.Controller: { } killer } || Tables.Find<FieldPointRawData>(killer.Host.Map.SceneID) is not { } row)
            return;

        var isBoss = monster.Row.Type is E_MOB_TYPE.BOSS or E_MOB_TYPE.FIELD_BOSS;
        var before = ScoresOf(killer).GetValueOrDefault(killer.Realm);
        var score = ScoresOf(killer)[killer.Realm] = before + (isBoss ? BossPoints : MonsterPoints);
        Tell(killer, score, isBoss ? BossPoints : ScoreOnly);

        var rewards = new FieldPointData(row);
        foreach (var (threshold, reward) in rewards.RewardPoint.Zip(rewards.RewardPointRewardParam))
        {
            // Pays the thresholds above the old score and up to the new one, so one kill can pay
            // several and later kills don't repeat them. A boss that lifts 95 to 115 pays 100 and
            // 110; the next monster, 115 to 116, pays neither.
            if (before >= threshold || score < threshold)
                continue;

            var allies = World.Get<Hosts>().Running.Where(host => host.Map == killer.Host.Map).SelectMany(host => host.Players);
            foreach (var ally in allies.Where(ally => ally.Realm == killer.Realm))
            {
                // Only the part before the first slash is used: "12/3" gives 12.
                Give(ally, rewards.RewardPointRewardType, reward.Split('/')[0].ToInt32());
                Tell(ally, threshold, ThresholdReached);

                // The open map shows what it heard last.
                Tell(ally, score, ScoreOnly);
            }
        }
    }

    /// <param name="value">The state, or the amount of gold.</param>
    private void Give(PlayerActor actor, int type, int value)
    {
        // A state without a row fails the second test too, so nothing is given.
        if (type == BuffReward && Tables.Find<StateData>(value) is { } state)
        {
            World.Get<States>().Apply(actor, state, actor);
        }
        else if (type == GoldReward)
        {
            World.Grant(actor.Character, E_REWARD_WHY.FIELD_MOB, Reward.Of(E_REWARD_TYPE.COIN, value));
            actor.Send(Currencies.WithTotals(actor.Character, new SC_UpdateCoinCash()));
        }
    }
}
