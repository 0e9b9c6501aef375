/*
 * Answers what members of a party raid ask during a run, and works out what each of them is paid
 * at its end. The requests find their run through the host the actor stands in, so they need no
 * key. Pay is called from RaidRun once per character when the run has ended; RaidRun keeps the
 * returned result, and a later result request reads that copy instead of paying again.
 */
using BNLib;
using static CONTENTS_ACTION;

namespace Server;

/// <summary>What a party raid pays, and what its members ask and show each other. <see cref="Dungeons"/> lets them in.</summary>
internal sealed class Raids : Feature
{
    protected override void Register()
    {
        OnInHost<CS_PartyRaidFieldStateRequest>((actor, _) => Answer(actor, static run => run.DescribePhase()));
        OnInHost<CS_PartyRaidResultRequest>((actor, _) => Answer(actor, run => run.ResultOf(actor.Character)));
        OnInHost<CS_PartyRaidPosActionCmd>(Ping);
    }

    /// <summary>Whether others may help in it, for a ticket of their own.</summary>
    public static bool TakesSupporters(Tables tables, IndunRuleData rule) => tables.Find<IndunRulePartyRaidData>(rule.RefMapIndex) is { CanRaidSupport: true };

    /// <param name="rating">How much of the boss's health was taken, in per cent.</param>
    public SC_IndunResult Pay(Character character, IndunRuleData rule, byte rating, PartyRaidResult outcome, bool isSupporter)
    {
        var isCleared = outcome == PartyRaidResult.CLEARED;
        if (isCleared)
        {
            // Only a clear is recorded and announced; a run that ended by death or time skips this
            // but is still paid below.
            character.State<DungeonLog>().RecordOf(rule.RefMapIndex).IsCleared = true;
            foreach (var action in (CONTENTS_ACTION[])[CLEAR_PARTY_RAID_DUNGEON, CLEAR_PARTY_RAID_DUNGEON_MAPINDEX, ATTRIBUTE_RAID_DUNGEON_CLEAR])
                World.Raise(new Acted(character, action, Subject: rule.RefMapIndex));
        }

        // The raid's row must exist, since both kinds of reward are read from it.
        var (raid, grade) = (Tables.Find<IndunRulePartyRaidData>(rule.RefMapIndex)!, IndunRulePartyRaidData.GetRatingType(rating));
        // A supporter's reward is the same for any rating, while a member's depends on the grade.
        // After a time out at 60 per cent, a member still gets the reward of that grade, but no
        // gold or experience.
        var reward = isSupporter
            ? Reward.Of(raid.SupportRewardType, raid.SupportRewardAmount, raid.SupportRewardRefIndex)
            : Reward.Of(raid.GetRewardType(grade), raid.GetRewardAmount(grade), raid.GetRewardRefIndex(grade));
        var why = rule.IsEvent ? E_REWARD_WHY.EVENT_PARTY_RAID_INDUN_CLEAR : E_REWARD_WHY.PARTY_RAID_INDUN_CLEAR;
        return new()
        {
            entryMode = E_INDUN_ENTRY_MODE.PARTY_RAID_PLAY,
            difficulty = (E_DIFFICULTY)rule.Difficulty,
            entryNode = World.Get<Dungeons>().NodeOf(character, rule),
            rating = rating,
            partyRaidResult = outcome,
            resultReward = World.AwardWithFixed(character, why, isCleared ? rule.RewardGold : 0, isCleared ? rule.RewardExp : 0, reward),
        };
    }

    private static void Answer(PlayerActor actor, Func<RaidRun, Packet?> describe)
    {
        // Without a RaidRun around the actor, or when describe gives null, as for a result before
        // the end, no reply is sent.
        if (actor.Host.Rules is RaidRun run && describe(run) is { } reply)
            actor.Send(reply);
    }

    /// <summary>The place is one on the radar, which all clients have alike.</summary>
    private static void Ping(PlayerActor actor, CS_PartyRaidPosActionCmd request)
    {
        // A ping from outside a raid or with an invalid place is dropped without an answer.
        if (actor.Host.Rules is RaidRun && request.actionPos.IsValid)
        {
            actor.Host.Broadcast(new SC_PartyRaidPosActionCmd
            {
                result = E_RESULT.SUCCESSED,
                actorId = actor.Id,
                realm = actor.Realm,
                actionCmd = request.actionCmd,
                actionPos = request.actionPos,
            });
        }
    }
}
