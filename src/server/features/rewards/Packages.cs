using static E_REWARD_TYPE;

namespace Server;

/// <summary>Rewards that stand for others: packages, random groups and their sets, and items by class.</summary>
internal sealed class Packages : Feature
{
    /// <summary>No sound table nests this deep; one that refers to itself would never end.</summary>
    private const int DeepestNesting = 16;

    private ILookup<int, RewardPackageData> Contents => field ??= Tables.Rows<RewardPackageData>().ToLookup(row => row.Index);
    private ILookup<int, RewardRandomData> Outcomes => field ??= Tables.Rows<RewardRandomData>().ToLookup(row => row.Index);
    private ILookup<int, RewardRandomSetData> Sets => field ??= Tables.Rows<RewardRandomSetData>().ToLookup(row => row.Index);

    /// <summary>Tells whether a season event runs. Rows of other events are passed over.</summary>
    public Predicate<int> IsSeasonRunning { get; set; } = _ => false;

    protected override void Register()
    {
        foreach (var type in new[] { PACKAGE, REWARD_RANDOM, REWARD_RANDOM_SET, REWARD_CHARACTER_ITEM })
            Gives(type, Give);
    }

    /// <summary>Whether the tables have what the reward names: an older version may have promised it.</summary>
    public bool Exists(Reward reward) => (int)reward.refIndex is var index && reward.type switch
    {
        ITEM => Tables.Find<ItemRawData>(index) is not null,
        REWARD_CHARACTER_ITEM => Tables.Find<RewardCharacterItemData>(index) is not null,
        PACKAGE or SELECT_PACKAGE => Contents.Contains(index),
        REWARD_RANDOM => Outcomes.Contains(index),
        REWARD_RANDOM_SET => Sets.Contains(index),
        _ => true,
    };

    /// <summary>What the reward comes to for the character, with all chances drawn, once for each unit. Nothing is given yet.</summary>
    /// <param name="isRaised">An event raises the chances.</param>
    public List<Reward> Open(Character character, Reward reward, bool isRaised = false) => [.. Open(character, new Content(reward), isRaised, 0).Select(content => content.Reward)];

    /// <summary>The lines of a package for the character, each still closed.</summary>
    public IEnumerable<Reward> ContentsOf(Character character, int package) => Unpack(character, PACKAGE, package, isRaised: false).Select(content => content.Reward);

    private static Content Line(E_REWARD_TYPE type, int amount, int row, bool isUnique = false, bool isSeasonal = false) =>
        new(Reward.Of(type, amount, row) with { isUnique = isUnique }, isSeasonal);

    private static IEnumerable<T> Known<T>(ILookup<int, T> table, int index) =>
        table.Contains(index) ? table[index] : throw new InvalidDataException($"{TableHelper.GetTableName<T>()} has no rows of {index}.");

    private void Give(Receipt receipt, Reward reward)
    {
        foreach (var content in Open(receipt.Character, new Content(reward), isRaised: false, 0).ToList())
        {
            receipt.Give(content.Reward);
            if (content is { IsSeasonal: true, Reward.type: ITEM })
                receipt.Bonuses.Add(content.Reward);
        }
    }

    private IEnumerable<Content> Open(Character character, Content whole, bool isRaised, int depth)
    {
        var reward = whole.Reward;
        if (depth > DeepestNesting)
            throw new InvalidDataException($"The reward {reward.type} {reward.refIndex} holds itself.");

        return reward.type switch
        {
            _ when reward.amount == 0 || reward.type == NONE => [],
            REWARD_CHARACTER_ITEM => ItemFor(character, (int)reward.refIndex) is > 0 and var item ? [whole with { Reward = reward with { type = ITEM, refIndex = (uint)item } }] : [],
            PACKAGE or REWARD_RANDOM or REWARD_RANDOM_SET =>
                from unit in Enumerable.Range(0, (int)reward.amount)
                from inner in Unpack(character, reward.type, (int)reward.refIndex, isRaised)
                from plain in Open(character, inner.Within(whole), isRaised, depth + 1)
                select plain,
            _ => [whole],
        };
    }

    private IEnumerable<Content> Unpack(Character character, E_REWARD_TYPE type, int index, bool isRaised) => type switch
    {
        PACKAGE => from row in Known(Contents, index)
                   where (row.AllowCharIndex == 0 || row.AllowCharIndex == character.Class) && (row.SeasonEventIndex == 0 || IsSeasonRunning(row.SeasonEventIndex))
                   select Line(row.RewardType, row.RewardAmount, row.RewardRefIndex, row.IsUnique, isSeasonal: row.SeasonEventIndex != 0),
        REWARD_RANDOM_SET => Known(Sets, index).Select(row => Line(REWARD_RANDOM, 1, row.RandomIndex)),
        _ => World.Random.Draw(Known(Outcomes, index), row => row.Chance(isRaised)) is { } row ? [Line(row.RewardType, row.RewardAmount, row.RewardRefIndex, row.IsUnique)] : [],
    };

    private int ItemFor(Character character, int index) =>
        (Tables.Find<RewardCharacterItemData>(index) ?? throw new InvalidDataException($"TBL_REWARD_CHARACTER_ITEM has no row {index}."))
        .GetItemIndex(RewardCharacterItemDataBlock.ColumnOf(Tables.LineUpOf(character)));

    /// <param name="IsSeasonal">It is there only while a season event runs.</param>
    private readonly record struct Content(Reward Reward, bool IsSeasonal = false)
    {
        /// <summary>What holds for a package holds for all that is in it.</summary>
        public Content Within(Content whole) => new(Reward with { isUnique = Reward.isUnique || whole.Reward.isUnique }, IsSeasonal || whole.IsSeasonal);
    }
}

internal static class RewardRules
{
    /// <summary>One of the rows, each as likely as its weight says; null when none has any.</summary>
    public static T? Draw<T>(this System.Random random, IEnumerable<T> rows, Func<T, int> weightOf) where T : class
    {
        if (rows.Sum(weightOf) is not (> 0 and var total))
            return null;
        var lot = random.Next(total);
        return rows.First(row => (lot -= weightOf(row)) < 0);
    }

    /// <summary>The character's class and those that it was awakened from, the base class first.</summary>
    public static List<int> LineUpOf(this Tables tables, Character character) => tables.LineUpOf(character.Class);

    public static List<int> LineUpOf(this Tables tables, int characterClass)
    {
        List<int> lineUp = [];
        for (var index = characterClass; tables.Find<CharacterDataRecord>(index) is { } row; index = row.PrecedeCharacterIndex)
            lineUp.Insert(0, index);
        return lineUp;
    }
}
