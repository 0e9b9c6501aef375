/*
 * Runs the shop packages that pay in steps, where a step's value is a character level, a quest
 * group or a number of equipment parts. A purchase passes through Check, which may refuse it or
 * add the purchase step's rewards, and then Own, which records the package in the character's
 * ClaimedSteps. After that the claim handlers share Claim, which pays one step per request and
 * moves the recorded value on. CollectPart gathers the parts that ultimate steps are measured by,
 * and Describe copies the state into the character selection reply.
 */
using static E_RESULT;

namespace Server;

/// <summary>For each package that a character owns, the value of its highest claimed step.</summary>
internal sealed class ClaimedSteps
{
    /// <summary>
    /// A key alone means that the package is owned; the value 0 means owned with nothing claimed
    /// yet.
    /// </summary>
    public Dictionary<uint, int> ByProduct { get; } = [];

    /// <summary>The sub types of the ultimate equipment that the character has ever got.</summary>
    public List<int> Parts { get; } = [];
}

/// <summary>The packages that pay in steps: by level, by the main quest, and by the parts of ultimate equipment.</summary>
internal sealed class StepPackages : Feature
{
    private const int UltimateGrade = 6;

    /// <summary>
    /// Built on first use and then kept. Callers compare these lists by reference, as in
    /// KindOf(product) == Growth, so each property must go on returning the same instance.
    /// </summary>
    private List<StepPackage> Growth => field ??= StepPackage.From(Tables.Rows<ShopGrowthPackageData>(), hasPurchaseStep: false);
    private List<StepPackage> Story => field ??= StepPackage.From(Tables.Rows<ShopQuestPackageData>(), hasPurchaseStep: true);
    private List<StepPackage> Ultimate => field ??= StepPackage.From(Tables.Rows<ShopUltimatePackageData>(), hasPurchaseStep: true);

    protected override void Register()
    {
        On<CS_ShopGrowthPackageRecvReward>(ClaimGrowth);
        On<CS_ShopQuestPackageRecvReward>(ClaimStory);
        On<CS_ShopUltimatePackageRecvReward>(ClaimUltimate);
        On<CS_ShopUltimateSlotInfo>((player, _) => player.Send(DescribeParts(player.Character)));
        When<Buying>(Check);
        When<Bought>(bought => Own(bought.Player.Character, bought.Product.ProductIndex));
        When<Deed>(CollectPart);
        Fills<SC_CharacterSelect>(Describe);

        // The client learns of these when the character is next selected.
        Cheats(E_CHEAT_TYPE.GROWTH_PACKAGE_ACTIVATE, E_CHEAT_TYPE.GROWTH_PACKAGE_DELETE, () => Growth);
        Cheat(E_CHEAT_TYPE.GROWTH_PACKAGE_RECVALL, PayGrowth);
        Cheats(E_CHEAT_TYPE.QUESTPACKAGE_ACTIVATE, E_CHEAT_TYPE.QUESTPACKAGE_DELETE, () => Story);
        Cheats(E_CHEAT_TYPE.ULTIMATE_ACTIVATE, E_CHEAT_TYPE.ULTIMATE_DELETE, () => Ultimate);
    }

    private static Dictionary<uint, int> ClaimedBy(Character character) => character.State<ClaimedSteps>().ByProduct;

    /// <summary>
    /// Yields the first match, which is enough for story and ultimate packages because Own leaves
    /// only one of a kind. Several growth packages can be owned at once, so those are looked up by
    /// product instead.
    /// </summary>
    private static StepPackage? OwnedOf(Character character, List<StepPackage> kind) => kind.Find(package => ClaimedBy(character).ContainsKey(package.ProductIndex));

    /// <summary>
    /// Filled up with zeros, or cut, to exactly MostParts entries, in the order in which the parts
    /// were collected.
    /// </summary>
    private static int[] PartsOf(Character character) =>
        [.. character.State<ClaimedSteps>().Parts.Concat(Enumerable.Repeat(0, UltimatePackageInformation.MostParts)).Take(UltimatePackageInformation.MostParts)];

    /// <summary>
    /// Gives (0, 0) when no package of the kind is owned.
    /// </summary>
    private static (int Product, int Claimed) StateOf(Character character, List<StepPackage> kind) =>
        OwnedOf(character, kind) is { ProductIndex: var product } ? ((int)product, ClaimedBy(character)[product]) : default;

    private SC_ShopUltimateSlotInfo DescribeParts(Character character) =>
        new() { result = SUCCESSED, ultimateRecvCount = StateOf(character, Ultimate).Claimed, ultimateSlotInfo = PartsOf(character) };

    /// <summary>
    /// Count visits the whole list, so every owned package of the kind is removed; Any would stop
    /// after the first.
    /// </summary>
    private static bool Forget(Character character, List<StepPackage> kind) => kind.Count(package => ClaimedBy(character).Remove(package.ProductIndex)) > 0;

    private static IEnumerable<Reward> RewardsOf(PackageStep step) => step.Rows.Select(row => Reward.Of(row.RewardType, row.RewardAmount, row.RewardRefIndex));

    private List<StepPackage>? KindOf(uint product) => Array.Find([Growth, Story, Ultimate], kind => kind.Exists(package => package.ProductIndex == product));

    private void Cheats(E_CHEAT_TYPE activate, E_CHEAT_TYPE delete, Func<List<StepPackage>> kind)
    {
        // Takes the first package in the list that is not owned, and fails when none is left. For
        // story and ultimate, Own drops the former one, so with packages A and B repeated use
        // switches between them.
        Cheat(activate, (player, _) => kind().Find(package => !ClaimedBy(player.Character).ContainsKey(package.ProductIndex)) is { } next && Own(player.Character, next.ProductIndex));
        Cheat(delete, (player, _) => Forget(player.Character, kind()));
    }

    /// <summary>Pays what is left of the owned growth packages, whatever the character's level.</summary>
    private bool PayGrowth(Player player, string[] arguments)
    {
        var (character, claimed) = (player.Character, ClaimedBy(player.Character));
        foreach (var package in Growth.Where(package => claimed.ContainsKey(package.ProductIndex)))
        {
            // Collected before the claimed value moves, since the filter reads that value.
            var left = package.Steps.FindAll(step => step.ValueFor(character.Realm) > claimed[package.ProductIndex]);
            World.GrantAndTell(player, E_REWARD_WHY.GROWTH_PACKAGE, left.SelectMany(RewardsOf));
            // The last step stands for all of them, which needs the steps to be in ascending order
            // and at least one to exist.
            claimed[package.ProductIndex] = package.Steps[^1].ValueFor(character.Realm);
        }
        // Succeeds for anyone who owns a growth package, even if nothing was left to pay.
        return claimed.Keys.Any(product => KindOf(product) == Growth);
    }

    /// <summary>
    /// Only a package already owned is refused; another of the same kind may still be bought. Where
    /// the first step is a purchase step, its rewards are handed out with the purchase itself
    /// rather than through Claim.
    /// </summary>
    private void Check(Buying buying)
    {
        var product = buying.Product.ProductIndex;
        if (ClaimedBy(buying.Player.Character).ContainsKey(product))
            buying.Result = FAILED_SHOP_PURCHASE_LIMIT;
        else if (KindOf(product)?.Find(package => package.ProductIndex == product) is { Steps: [{ IsPurchase: true } purchase, ..] })
            buying.Rewards.AddRange(RewardsOf(purchase));
    }

    private bool Own(Character character, uint product)
    {
        if (KindOf(product) is not { } kind)
            return false;

        // A new story or ultimate package replaces the former one together with its progress,
        // while growth packages are kept side by side.
        if (kind != Growth)
            Forget(character, kind);
        ClaimedBy(character)[product] = 0;
        return true;
    }

    /// <summary>
    /// The request must name both the package and the level of the next unclaimed step, so a
    /// repeated or skipped level is refused.
    /// </summary>
    private void ClaimGrowth(Player player, CS_ShopGrowthPackageRecvReward request)
    {
        var reply = new SC_ShopGrowthPackageRecvReward { productIndex = request.productIndex };
        reply.result = Claim(player.Character, Growth.Find(package => package.ProductIndex == request.productIndex), E_REWARD_WHY.GROWTH_PACKAGE,
            level => level == request.recvLevel && level <= player.Character.Level, out reply.recvLevel, out reply.resultReward);
        player.Send(reply);
    }

    /// <summary>
    /// Nothing is read from the request: the owned story package and its recorded value decide
    /// which step is next. That step's value is the quest group that must be completed.
    /// </summary>
    private void ClaimStory(Player player, CS_ShopQuestPackageRecvReward request)
    {
        var reply = new SC_ShopQuestPackageRecvReward();
        reply.result = Claim(player.Character, OwnedOf(player.Character, Story), E_REWARD_WHY.QUEST_PACKAGE,
            group => World.Get<Quests>().HasCompleted(player.Character, group), out reply.lastRecvQuestIndex, out reply.resultReward);
        player.Send(reply);
    }

    private void ClaimUltimate(Player player, CS_ShopUltimatePackageRecvReward request)
    {
        var reply = new SC_ShopUltimatePackageRecvReward();
        // The value of a step is the number of different parts needed, so a step of 3 opens with
        // the third sub type collected.
        reply.result = Claim(player.Character, OwnedOf(player.Character, Ultimate), E_REWARD_WHY.ULTIMATE_PACKAGE,
            parts => parts <= player.Character.State<ClaimedSteps>().Parts.Count, out reply.recvCount, out reply.resultReward);
        player.Send(reply);
    }

    /// <summary>Pays the first step that is not claimed, if it is reached.</summary>
    /// <param name="value">Of the highest claimed step, also after a refusal: the reply to the last claim may have been lost.</param>
    private E_RESULT Claim(Character character, StepPackage? package, E_REWARD_WHY why, Predicate<int> isReached, out int value, out RewardToInvenResult paid)
    {
        (value, paid) = (0, default);
        if (package is null || !ClaimedBy(character).TryGetValue(package.ProductIndex, out var claimed))
            return FAILED_NOT_EXIST;

        value = claimed;
        // Find takes the first step above the claimed value, so the steps must be in ascending
        // order. With steps 10, 20 and 30 and 10 claimed, the next is 20; if that is not reached,
        // the call is refused and value stays 10.
        if (package.Steps.Find(step => step.ValueFor(character.Realm) > claimed) is not { } next || !isReached(next.ValueFor(character.Realm)))
            return FAILED_WRONG_INPUT1;

        // Recorded before the grant, so the step already counts as claimed when its rewards are
        // given.
        ClaimedBy(character)[package.ProductIndex] = value = next.ValueFor(character.Realm);
        paid = World.Grant(character, why, RewardsOf(next));
        return SUCCESSED;
    }

    private void CollectPart(Deed deed)
    {
        // The range pattern relies on the enum's order: every sub type numbered from EQUIP_WEAPON
        // to EQUIP_HEAD counts as a part.
        if (deed.Kind != DeedKind.GotItem || Tables.Find<ItemRawData>(deed.Subject) is not { SubType: >= E_ITEM_SUB_TYPE.EQUIP_WEAPON and <= E_ITEM_SUB_TYPE.EQUIP_HEAD } item
            || item.grade < UltimateGrade)
            return;

        var parts = deed.Character.State<ClaimedSteps>().Parts;
        // A sub type is listed once however many such items are got, so that the list's length can
        // serve as the count of parts. Parts are collected whether or not an ultimate package is
        // owned.
        if (parts.Contains((int)item.SubType))
            return;
        parts.Add((int)item.SubType);
        World.PlayerOf(deed.Character)?.Send(DescribeParts(deed.Character));
    }

    private void Describe(Character character, ref SC_CharacterSelect reply)
    {
        reply.growthPackageRecvInfo = [.. ClaimedBy(character).Where(owned => KindOf(owned.Key) == Growth)
            .Select(owned => new GrowthPackageRecvInfo { productIndex = owned.Key, recvLevel = owned.Value })];
        reply.growthPackageNum = reply.growthPackageRecvInfo.Length;
        (reply.questPackageProductIndex, reply.questLastRecvIndex) = StateOf(character, Story);
        (reply.ultimatePackageProductIndex, reply.ultimateRecvCount) = StateOf(character, Ultimate);
        reply.ultimateSlotInfo = PartsOf(character);
    }
}
