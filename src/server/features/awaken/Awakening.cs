/*
 * Moves a character through its class tree and tells the clients. Awakening steps to a direct
 * child of the present class, a job change swaps to a class of equal depth under the same root for
 * an item and a waiting time, and a cheat returns to the root. Each request is checked first, then
 * the class is stored, the packets go out, and Finish raises the events and refreshes the
 * equipment. That order matters, because the packets and Finish read the class from the character.
 */
using BNLib;

namespace Server;

/// <summary>The character has awakened, or changed to another branch. Its client knows already, and gets the new stats next.</summary>
internal sealed record ClassChanged(Character Character, int FormerClass);

/// <summary>A character's way down its class tree, and across to another branch.</summary>
internal sealed class Awakening : Feature
{
    protected override void Register()
    {
        On<CS_CharacterAwake>(Awaken);
        On<CS_CharacterJobChange>(ChangeJob);
        // The reply to the last change may have been lost with the line. The lists of its skills follow, as after any change.
        When<Reconnected>(again => again.Player.Send(LastChangeOf(again.Player.Character)), order: -3);
        Fills((Character character, ref SC_CharacterSelect reply) => reply.jobChangeCoolTimeExpire = NextChangeOf(character));
        Cheat(E_CHEAT_TYPE.CHARACTER_AWAKEN_RESET, (player, _) => Reset(player));
    }

    /// <summary>Awakens the character along the first branch, as if it had done the quests. Nobody is told.</summary>
    public void SkipAhead(Character character, int grades)
    {
        for (var i = 0; i < grades; i++)
        {
            // First throws when the class has no successor, so grades must not exceed the steps
            // left below it. Each pass starts from the class that the last one stored: with rows 2
            // after 1 and 4 after 2, two grades lead from 1 to 4.
            var (former, next) = (character.Class, Tables.Rows<CharacterDataRecord>().First(row => row.PrecedeCharacterIndex == character.Class));
            character.Profile.Class = next.Index;
            character.State<QuestLog>().Completed.UnionWith(Tables.Find<CharacterAwakenData>(next.Index)!.AwakenQuestGroups);
            World.Raise(new ClassChanged(character, former));
        }
    }

    private void Awaken(Player player, CS_CharacterAwake request)
    {
        var (character, row) = (player.Character, Tables.Find<CharacterAwakenData>(request.awakeCharIndex));
        if (CheckAwaken(character, row) is var result && result != E_RESULT.SUCCESSED)
        {
            player.Refuse<SC_CharacterAwake>(result);
            return;
        }

        var former = character.Class;
        character.Profile.Class = row!.CharacterIndex;
        // Building the packet also grants the reward, so it is built once, and only after the
        // class is stored, since it reports the present class.
        player.Send(DescribeAwakening(character, Reward.Of(row.RewardType, row.RewardAmount, row.RewardRefIndex)));
        player.Actor?.Host.Broadcast(new SC_CharacterAwakeNotify { actorId = player.Actor.Id, awakeCharindex = request.awakeCharIndex }, except: player.Actor);
        Finish(player, former);
    }

    /// <summary>
    /// The first failing rule names the error. Only a direct child of the present class passes, so
    /// no step can be skipped, and an unknown index is refused by its null row. Quest groups
    /// without a row in the table are not demanded.
    /// </summary>
    private E_RESULT CheckAwaken(Character character, CharacterAwakenData? row) =>
        row is null || Tables.Find<CharacterDataRecord>(row.CharacterIndex)?.PrecedeCharacterIndex != character.Class ? E_RESULT.FAILED_WRONG_INPUT1
        : character.Level < row.AwakenLevel ? E_RESULT.FAILED_CHARACTER_LEVEL_LIMIT
        : row.AwakenQuestGroups.Any(group => Tables.Find<QuestGroupData>(group) is not null && !World.Get<Quests>().HasCompleted(character, group)) ? E_RESULT.FAILED_CHARACTER_QUEST_LIMIT
        : E_RESULT.SUCCESSED;

    private void ChangeJob(Player player, CS_CharacterJobChange request)
    {
        var (character, serial) = (player.Character, request.itemSerialMaterial);
        var item = World.Get<Inventory>().RowOf(character, serial);
        var result = item is { SubType: E_ITEM_SUB_TYPE.USE_JOB_CHANGE } ? CheckJobChange(character, (int)request.changeCharIndex, serial) : E_RESULT.FAILED_NOT_EXIST_ITEM;
        // Payment comes last, behind the short-circuit, so a request that fails a check costs
        // nothing. TryPay overwrites result, and a failed payment is refused with its own reason.
        if (result != E_RESULT.SUCCESSED || !World.TryPay(character, out result, new ItemCost(item!.Index, 1)))
        {
            player.Refuse<SC_CharacterJobChange>(result);
            return;
        }

        var former = character.Class;
        character.Profile.Class = (int)request.changeCharIndex;
        // Stored before AnnounceJob, because DescribeJob reads it for the reply.
        character.State<JobChanges>().NextTime = Clock.Epoch + Tables.Config(Keys.JobChangeCoolTime).IntValue;
        AnnounceJob(player, serial);
        Finish(player, former);
    }

    private E_RESULT CheckJobChange(Character character, int target, int serial)
    {
        var (own, other) = (Tables.LineUpOf(character), Tables.LineUpOf(target));
        // Both line-ups must have the same length and the same root: from 1-2-4 a character may go
        // to 1-3-5, but not to 1-3 or 9-2-4.
        return target == character.Class || other.Count != own.Count || other[0] != own[0] ? E_RESULT.FAILED_WRONG_INPUT1
            : Clock.Epoch < NextChangeOf(character) ? E_RESULT.FAILED_ITEM_USE_TIME
            : World.Get<Transformations>().IsUnderWay(character) ? E_RESULT.FAILED_INVALID_USER_HOST_STATE
            : World.Get<Inventory>().CheckSpendable(character, serial, 1);
    }

    /// <summary>At most a whole wait from now: the clock may have been ahead at the last change.</summary>
    private int NextChangeOf(Character character)
    {
        var changes = character.State<JobChanges>();
        // Writes the limit back, so reading changes the stored value too. With now at 1000 and a
        // wait of 600, a stored 5000 becomes 1600, while 1200 stays.
        return changes.NextTime = Math.Min(changes.NextTime, Clock.Epoch + Tables.Config(Keys.JobChangeCoolTime).IntValue);
    }

    private bool Reset(Player player)
    {
        var (character, former) = (player.Character, player.Character.Class);
        if (World.Get<Transformations>().IsUnderWay(character))
            return false;

        character.Profile.Class = Tables.LineUpOf(character)[0];
        // Cleared before AnnounceJob, so the client hears that it may change again at once.
        character.State<JobChanges>().NextTime = 0;
        AnnounceJob(player, itemSerial: 0);
        Finish(player, former);
        return true;
    }

    private void AnnounceJob(Player player, int itemSerial)
    {
        player.Send(DescribeJob(player.Character, itemSerial));
        player.Actor?.Host.Broadcast(new SC_CharacterJobChangeNotify { actorId = player.Actor.Id, changeCharIndex = (uint)player.Character.Class }, except: player.Actor);
    }

    private SC_CharacterAwake DescribeAwakening(Character character, params Reward[] rewards) => new()
    {
        eResult = E_RESULT.SUCCESSED,
        awakeCharIndex = (uint)character.Class,
        charNo = character.Number,
        rewardResult = World.Grant(character, E_REWARD_WHY.NONE, rewards),
    };

    private SC_CharacterJobChange DescribeJob(Character character, int itemSerial) => new()
    {
        eResult = E_RESULT.SUCCESSED,
        changeCharIndex = (uint)character.Class,
        itemSerial = itemSerial,
        remainCnt = character.State<Bag>()[itemSerial].wStackCnt,
        jobchangeCoolTimeExpire = NextChangeOf(character),
        resultReward = World.Grant(character, E_REWARD_WHY.NONE),
    };

    /// <summary>
    /// Which change came last is not recorded, so the wait decides: while it runs the answer is a
    /// job change, otherwise an awakening. Both carry the present class, and neither passes a
    /// reward to grant again.
    /// </summary>
    private Packet LastChangeOf(Character character) =>
        Clock.Epoch < NextChangeOf(character) ? DescribeJob(character, itemSerial: 0) : DescribeAwakening(character);

    /// <summary>
    /// Callers must read the former class before they overwrite it, since it cannot be recovered
    /// here.
    /// </summary>
    private void Finish(Player player, int formerClass)
    {
        World.Raise(new ClassChanged(player.Character, formerClass));
        World.Get<Equipment>().Refresh(player);
        World.Raise(new Acted(player.Character, CONTENTS_ACTION.EQUAL_CHARACTER_INDEX, Subject: player.Character.Class));
    }

    /// <summary>
    /// A fresh one has a NextTime of 0, which has long passed, so the first change needs no wait.
    /// </summary>
    private sealed class JobChanges
    {
        /// <summary>The epoch second from which the next one is allowed.</summary>
        public int NextTime { get; set; }
    }
}
