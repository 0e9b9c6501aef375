/*
 * Foretells whether mail rewards fit into the player's bags, in two ways. FindObstacle judges one
 * reward against the bags as they are and names the text that explains a refusal. BatchPlan judges
 * the mails of one request in turn, and remembers the entries and stacks that earlier ones will
 * use up. Both rest on IsStacked, which tells rewards that join a stack from those that need
 * entries of their own, and on IsFull.
 */
using Bag = InventoryOfCharacter.Bag;

// Whether rewards fit into the bags. The server has the last word.
public sealed partial class MailInformation
{
    private static InventoryOfCharacter Inventory => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();

    /// <summary>
    /// Also true when a stack limit rather than the bag is in the way. A reward without an item row
    /// counts as not full.
    /// </summary>
    public static bool IsFullInventory(Reward reward) => reward.type == E_REWARD_TYPE.ITEM && RowOf(reward).IsNotNull && FindObstacle(reward) is not null;

    /// <summary>Why a reward cannot be taken alone; null when it can.</summary>
    private static TextEnum? FindObstacle(Reward reward)
    {
        if (reward.type != E_REWARD_TYPE.ITEM)
            return null;
        if (RowOf(reward) is not { IsNotNull: true } row)
            return TextEnum.MailManager_100132;

        var bag = InventoryOfCharacter.BagOf(row.Type);
        // Unstacked items need one entry apiece, but a costume takes a single entry whatever its
        // amount.
        if (!IsStacked(row))
            return IsFull(bag, row.Type == E_ITEM_TYPE.COSTUME ? 1 : reward.amount) ? FullText(bag) : null;
        if (reward.amount > row.MaxStack)
            return TextEnum.MailManager_100134;
        // A held stack needs no new entry, but the sum must fit: with a limit of 100, 60 held and
        // 50 more are refused.
        if (Inventory.GetStackableItem(reward.refIndex) is { } stack)
            return reward.amount + stack.stack_count > row.MaxStack ? TextEnum.MailManager_100135 : null;
        return IsFull(bag, 1) ? FullText(bag) : null;
    }

    private static ItemDataBlock.Handle RowOf(Reward reward) => ItemDataTable.instance.GetItemFromPool(reward.refIndex);

    /// <summary>
    /// Kinds with a bag of their own take separate entries even if their row allows a stack.
    /// </summary>
    private static bool IsStacked(ItemDataBlock.Handle row) => row.MaxStack > 1 && !HasOwnBag(row.Type);

    private static bool HasOwnBag(E_ITEM_TYPE type) =>
        type is E_ITEM_TYPE.COSTUME or E_ITEM_TYPE.PET or E_ITEM_TYPE.MOONSTONE or E_ITEM_TYPE.SOUL_ITEM_EQUIP or E_ITEM_TYPE.RUNE;

    /// <summary>
    /// With 50 places and 48 taken, 2 new entries fit and 3 do not. Asking for none is never full.
    /// </summary>
    private static bool IsFull(Bag bag, long newEntries) => newEntries > 0 && Inventory.Size(bag) < newEntries + Inventory.Count(bag);

    private static TextEnum FullText(Bag bag) => bag == Bag.rune ? TextEnum.MailManager_100137 : TextEnum.MailManager_100136;

    /// <summary>The room that the mails of one request will take. It is looser than the test of a single mail: a stack may run over.</summary>
    private sealed class BatchPlan
    {
        /// <summary>
        /// The order is the priority: the first text here that was recorded is the one shown.
        /// </summary>
        private static readonly TextEnum[] ObstaclesByRank = [TextEnum.MailManager_100135, TextEnum.MailManager_100136, TextEnum.MailManager_100137];

        private readonly Dictionary<Bag, long> m_newEntries = [];
        private readonly Dictionary<uint, long> m_stacks = [];
        private readonly HashSet<TextEnum> m_obstacles = [];

        /// <summary>The weightiest reason for which a mail was passed over.</summary>
        public TextEnum Obstacle => ObstaclesByRank.FirstOrDefault(m_obstacles.Contains, TextEnum.MailManager_100138);

        /// <summary>
        /// Expects an item reward with an existing row, as neither is tested here. Each success
        /// changes the plan, so call it once per mail.
        /// </summary>
        public bool TryAdd(Reward reward)
        {
            var row = RowOf(reward);
            var bag = InventoryOfCharacter.BagOf(row.Type);
            if (!IsStacked(row))
                return TryReserve(bag, reward.amount);
            // An amount above the stack limit is let through with nothing reserved, which leaves
            // the answer to the server.
            if (reward.amount > row.MaxStack)
                return true;

            // The first mail of an item starts from what the bag holds, later ones from the
            // planned total.
            var held = m_stacks.GetValueOrDefault(reward.refIndex, Inventory.GetStackableItemCount(reward.refIndex));
            // Only a stack that is already full refuses: with a limit of 100 and 90 held, 50 more
            // are accepted as 140, and the next mail is refused.
            if (held >= row.MaxStack)
                return Refuse(TextEnum.MailManager_100135);
            // Only the first mail of an item not yet held needs an entry; later ones join that
            // stack.
            if (held == 0 && !TryReserve(bag, 1))
                return false;
            m_stacks[reward.refIndex] = held + reward.amount;
            return true;
        }

        private bool TryReserve(Bag bag, long entries)
        {
            // Earlier reservations count too. A refused total is not stored, so a smaller reward
            // may still fit afterwards.
            var total = m_newEntries.GetValueOrDefault(bag) + entries;
            if (IsFull(bag, total))
                return Refuse(FullText(bag));
            m_newEntries[bag] = total;
            return true;
        }

        private bool Refuse(TextEnum obstacle)
        {
            m_obstacles.Add(obstacle);
            return false;
        }
    }
}
