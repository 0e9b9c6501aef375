/// <summary>A reward as it is shown: an item with its name and number.</summary>
public partial class RewardItem : ItemClient
{
    /// <summary>What is drawn.</summary>
    public ItemClient item { get; private init; } = EtcItemClient.Create("", "", 0, 0, false);

    public string Name => item_name;
    public override string item_name => item.item_name;
    public override string icon_name => item.icon_name;
    public override int grade => item.grade;
    public override InvenItemClient? invenItemClient => item.invenItemClient;

    public override int stack_count
    {
        get => item.stack_count;
        set => item.stack_count = value;
    }

    public override bool IsUnique
    {
        get => item.IsUnique;
        set => item.IsUnique = value;
    }

    /// <summary>What it stands for; empty when it was made from an item.</summary>
    public RewardInformation info { get; private init; } = new();

    /// <param name="characterIndex">The class of the character that gets it.</param>
    public static RewardItem CreateRewardItem(RewardInformation reward, int characterIndex) => new();

    public static RewardItem CreateRewardItem(ItemClient item) => new() { item = item };

    /// <summary>All that a reward comes to for a class.</summary>
    /// <param name="getDetailList">What a package or a box may hold, one by one.</param>
    public static List<RewardItem> CreateRewardItems(RewardInformation rewardInfo, int characterIndex, bool getDetailList, bool sorting) => [];
}
