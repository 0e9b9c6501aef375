namespace Server;

/// <summary>Something to pay with. Money is one kind; whoever keeps items or tickets adds another.</summary>
internal abstract record Cost
{
    /// <summary>Success, or what the character lacks. Changes nothing.</summary>
    public abstract E_RESULT Check(Character character);

    /// <summary>Takes it and tells the player, if a message exists for that.</summary>
    public abstract void Take(World world, Character character);
}

/// <summary>What a grant has come to so far. Each giver books its reward and notes it in the list where the client looks for it.</summary>
internal sealed class Receipt(World world, Character character, E_REWARD_WHY why)
{
    public Character Character => character;
    public E_REWARD_WHY Why => why;

    /// <summary>What is given now was the character's before, so no goal counts it.</summary>
    public bool IsReturn { get; set; }

    /// <summary>The stacks that have grown, as they now are.</summary>
    public List<RewardInvenItem> Stacks { get; } = [];

    /// <summary>The items as they were given, before they went onto stacks.</summary>
    public List<Reward> Items { get; } = [];

    /// <summary>All that is no item.</summary>
    public List<Reward> Others { get; } = [];

    /// <summary>What found no room and went to the mailbox.</summary>
    public List<Reward> Mailed { get; } = [];

    /// <summary>Items that an event has added; they stand in the other lists as well.</summary>
    public List<Reward> Bonuses { get; } = [];

    /// <summary>Hands the reward to its giver. That of a package or a random group calls this for what is inside.</summary>
    public void Give(Reward reward)
    {
        if (reward.amount == 0 || reward.type == E_REWARD_TYPE.NONE)
            return;
        var giver = world.Givers.GetValueOrDefault(reward.type) ?? throw new NotSupportedException($"No feature gives {reward.type}.");
        giver(this, reward);
    }
}

/// <param name="Piece">The item that it became, or the stack that it went onto.</param>
internal sealed record UniqueItemGained(Character Character, Reward Item, InvenItem Piece);

/// <summary>The one way to pay and to give. What the things are is left to the features that keep them.</summary>
internal static class Trading
{
    extension(World world)
    {
        /// <summary>Takes all of the costs or none.</summary>
        /// <param name="result">Success, or the first thing that is lacking.</param>
        public bool TryPay(Character character, out E_RESULT result, params Cost[] costs)
        {
            result = costs.Select(cost => cost.Check(character)).FirstOrDefault(check => check != E_RESULT.SUCCESSED, E_RESULT.SUCCESSED);
            if (result != E_RESULT.SUCCESSED)
                return false;

            foreach (var cost in costs)
            {
                // Two costs of one kind may each be affordable, but not together. The exception takes back the first.
                if (cost.Check(character) != E_RESULT.SUCCESSED)
                    throw new InvalidOperationException($"{cost} must be one with the other costs of its kind.");
                cost.Take(world, character);
            }
            return true;
        }

        /// <summary>Gives the rewards, also to somebody who is offline. The result is complete, with all balances, and goes into the reply.</summary>
        public RewardToInvenResult Grant(Character character, E_REWARD_WHY why, params IEnumerable<Reward> rewards) => world.Grant(character, why, rewards, []);

        /// <param name="returned">What was the character's before.</param>
        public RewardToInvenResult Grant(Character character, E_REWARD_WHY why, IEnumerable<Reward> rewards, IEnumerable<Reward> returned)
        {
            var receipt = new Receipt(world, character, why);
            foreach (var reward in rewards)
                receipt.Give(reward);
            receipt.IsReturn = true;
            foreach (var reward in returned)
                receipt.Give(reward);
            foreach (var item in receipt.Items.Where(item => item.isUnique))
                world.Raise(new UniqueItemGained(character, item, receipt.Stacks.FindLast(stack => stack.invenItem.dwItemIndex == item.refIndex).invenItem));

            return world.Fill(character, new RewardToInvenResult
            {
                charNo = character.Number,
                rewardWhy = why,
                rewardInvenItemArrCount = (short)receipt.Stacks.Count,
                rewardInvenItemArr = [.. receipt.Stacks],
                rewardInvenItemUnmergeCount = receipt.Items.Count,
                rewardInvenItemUnmergeArr = [.. receipt.Items],
                rewardInvenWithoutItemArrCount = receipt.Others.Count,
                rewardInvenWithoutItemArr = [.. receipt.Others],
                rewardToMailArrCount = (short)receipt.Mailed.Count,
                rewardToMailArr = [.. receipt.Mailed],
                rewardEventItemArrCount = (short)receipt.Bonuses.Count,
                rewardEventItemArr = [.. receipt.Bonuses],
            });
        }

        /// <summary>For requests whose replies have no room for the result.</summary>
        public void GrantAndTell(Player player, E_REWARD_WHY why, params IEnumerable<Reward> rewards) =>
            player.Send(new SC_RewardToInvenResult { result = E_RESULT.SUCCESSED, invenResult = world.Grant(player.Character, why, rewards) });

        /// <summary>Pays for a run or a contest that is over. Who has earned it and is away now finds it in the mail.</summary>
        public RewardToInvenResult Award(Character character, E_REWARD_WHY why, params IEnumerable<Reward> rewards)
        {
            if (!world.Get<Prizes>().IsAway(character))
                return world.Grant(character, why, rewards);

            world.Get<Mails>().SendOwn(character, MailText.Of(TextEnum.Mail_Prize), [.. rewards]);
            return world.Grant(character, why);
        }

        /// <summary>As <see cref="Award"/>, for a screen that shows gold and experience in fields of their own, and not among the other rewards.</summary>
        public RewardToInvenResult AwardWithFixed(Character character, E_REWARD_WHY why, int coin, int exp, params IEnumerable<Reward> rewards)
        {
            Reward[] amounts = [Reward.Of(E_REWARD_TYPE.COIN, coin), Reward.Of(E_REWARD_TYPE.EXP, exp)];
            var result = world.Award(character, why, [.. amounts, .. rewards]);
            (result.fixedCoin, result.fixedExp) = (coin, exp);
            result.rewardInvenWithoutItemArr = [.. result.rewardInvenWithoutItemArr.Skip(amounts.Count(reward => reward.amount > 0))];
            result.rewardInvenWithoutItemArrCount = result.rewardInvenWithoutItemArr.Length;
            return result;
        }
    }

    extension(Reward)
    {
        /// <param name="row">The item, package or ticket, for the types that have one.</param>
        public static Reward Of(E_REWARD_TYPE type, long amount, int row = 0) =>
            new() { type = type, amount = checked((uint)amount), refIndex = (uint)row, typeDataXmlStr = "" };

        public static Reward Of(RewardInformation info) => Of(info.Type, info.Amount, info.RefIndex);
    }
}
