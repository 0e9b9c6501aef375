/*
 * Turns one reward into the entries to show for one character. Of returns a plain reward at once;
 * for others Entries chooses by type, and packages and random groups call Of again for their rows.
 * The nested calls share m_Path, which stops a reward from being opened inside itself. isDetailed
 * decides whether random groups, their sets and select packages are opened or stand as a single
 * entry.
 */
using static E_REWARD_TYPE;

public sealed partial class RewardItem
{
    /// <summary>Follows packages and random groups down to what they hold.</summary>
    private sealed class Expansion(int characterIndex, bool isDetailed)
    {
        /// <summary>The rewards on the way here. One that holds itself would never end.</summary>
        private readonly HashSet<(E_REWARD_TYPE, int)> m_Path = [];

        private static RewardDataTable Tables => RewardDataTable.instance;

        public List<RewardItem> Of(E_REWARD_TYPE type, int refIndex, int amount, bool isUnique = false)
        {
            if (CreateRewardItem(type, refIndex, amount, isUnique) is { } plain)
                return [plain];
            // The path holds only what is open now, so a group reached through two different
            // packages is opened twice, while one reached through itself adds nothing. The amount
            // is not part of the key.
            if (!m_Path.Add((type, refIndex)))
            {
                Debug.LogWarning($"The reward {type} {refIndex} holds itself.");
                return [];
            }

            // The entries are produced lazily, so they must be collected before the key is
            // removed. Otherwise the nested calls would run with the key already gone and a loop
            // would go unnoticed.
            List<RewardItem> entries = [.. Entries(new(type, refIndex, amount), isUnique)];
            m_Path.Remove((type, refIndex));
            return entries;
        }

        /// <summary>
        /// The entry keeps the reward as it was asked for in info, so a class item still carries
        /// its own type and row index. No client item means no entry.
        /// </summary>
        private static IEnumerable<RewardItem> Item(int itemIndex, RewardInformation info, bool isUnique) =>
            InvenItemClient.Create(ItemDataTable.instance.GetItemFromPool(itemIndex)) is { } item ? [new(item, info) { stack_count = info.Amount, IsUnique = isUnique }] : [];

        private static RewardItem Shown(RewardPackageShowDataBlock.Handle row, RewardInformation info)
        {
            var entry = Display(info, row.Name, row.IconName, grade: row.Grade);
            entry.SetShowName(row.Name);
            return entry;
        }

        /// <summary>
        /// A guard that fails passes on to the later arms, so the detailed arm must stand before
        /// the plain one of its type. A class item without a row ends in the empty default. Show
        /// rows replace a package's contents, even when none is in season.
        /// </summary>
        private IEnumerable<RewardItem> Entries(RewardInformation info, bool isUnique) => info.Type switch
        {
            ITEM => Item(info.RefIndex, info, isUnique),
            REWARD_CHARACTER_ITEM when Tables.GetRewardCharacterItemData(info.RefIndex) is { IsNotNull: true } row => Item(row.GetItemIndex(characterIndex), info, isUnique),
            REWARD_RANDOM when isDetailed => Tables.GetRewardRandomDataList(info.RefIndex).SelectMany(row => Of(row.RewardType, row.RewardRefIndex, row.RewardAmount)),
            REWARD_RANDOM => [Summary(info, isUnique: false)],
            REWARD_RANDOM_SET when isDetailed => Tables.GetRewardRandomSetDatas(info.RefIndex).SelectMany(row => Of(REWARD_RANDOM, row.RandomIndex, 1)),
            REWARD_RANDOM_SET or TICKET => [Summary(info, isUnique)],
            PACKAGE => Tables.GetRewardPackageShowDatas(info.RefIndex)?.SelectMany(row => Cover(row, info.Amount)) ?? Contents(info),
            SELECT_PACKAGE when isDetailed => Contents(info),
            SELECT_PACKAGE => [Tables.GetRewardPackageShowDatas(info.RefIndex) is [var first, ..] ? Shown(first, info) : Summary(info, isUnique: false)],
            CHARACTER_TITLE when CharacterTitleDataTable.instance.ItemDictionary.TryGetValue(info.RefIndex, out var title) => [Display(info, title.Name, title.IconAchieve, isUnique)],
            BUFF_STATE when StateDataTable.instance.GetItemFromPool(info.RefIndex) is { } state =>
                [Display(info, StringUtil.StringFormat(state.DescFormat, state.DescriptionParams), state.IconName, isUnique)],
            _ => [],
        };

        /// <summary>
        /// The amount is that of the package, as a show row has none.
        /// </summary>
        private List<RewardItem> Cover(RewardPackageShowDataBlock.Handle row, int amount) =>
            isDetailed && row.RewardRandom != 0 ? Of(REWARD_RANDOM, row.RewardRandom, amount) : [Shown(row, new(REWARD_RANDOM, row.RewardRandom, amount))];

        private IEnumerable<RewardItem> Contents(RewardInformation package)
        {
            foreach (var row in Tables.GetRewardPackageDatas(package.RefIndex, characterIndex))
            {
                foreach (var entry in Of(row.RewardType, row.RewardRefIndex, row.RewardAmount))
                {
                    // The flag is only ever added, so an entry fixed by an inner package stays
                    // fixed when the outer row is not decided.
                    entry.IsFixedReward |= package.Type == PACKAGE && row.IsDecided == 1;
                    yield return entry;
                }
            }
        }
    }
}
