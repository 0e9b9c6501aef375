using static E_ITEM_TYPE;

namespace Server;

/// <summary>Items come from the file with the levels that they had, however the tables have changed since.</summary>
internal sealed class StoredItems : GrowthFeature
{
    protected override void Register() => Updates<Bag>((owner, bag) =>
    {
        if (World.Accounts.FindCharacter(owner) is { } character)
            SetUnknownAside(character, bag);
        foreach (var item in bag.Items.ToList())
            bag.Update(Raise(item));
    });

    /// <summary>Its totals count as at least what its levels take today: a curve that has risen takes no level away.</summary>
    public InvenItem Raise(InvenItem item)
    {
        if (Tables.Find<ItemRawData>(item.dwItemIndex) is not { } row)
            return item;

        var option = Tables.Find<AttributeOptionData>(item.attributeOptionIndex);
        return item with
        {
            i64Exp = Math.Max(item.i64Exp, StartOfLevel(new(item, row))),
            polishExp = Math.Max(item.polishExp, (int)EndOf<ItemPolishLevelData>(level => level.TotalLevel == item.polishLv - 1, static level => level.ExpAccum)),
            attributeExp = Math.Max(item.attributeExp, (int)EndOf<ItemAttributeOptionLevelData>(
                level => (level.AttributeOptionGroup_ID, level.AttributeOptionLevel) == (option?.AttributeOptionGroupID, option?.AttributeLevel - 1), static level => level.AccumAttributeExp)),
        };
    }

    private long StartOfLevel(GrowthItem item) => item.Type switch
    {
        EQUIP or COSTUME or PET_EQUIP => Rules.ExpToReach(item, item.Level),
        PET => EndOf<PetLevelData>(level => (level.Grade, level.Level) == (item.Grade, item.Level - 1), static level => level.ExpAccum),
        SOULSTONE => EndOf<SoulStoneLevelData>(level => (level.grade, level.lv) == (item.Grade, item.Level - 1), static level => level.exp_accum),
        _ => 0,
    };

    /// <summary>The experience at which a level is complete; 0 for one that there is not.</summary>
    private long EndOf<T>(Func<T, bool> isLevel, Func<T, long> end) where T : class => Tables.Rows<T>().FirstOrDefault(isLevel) is { } row ? end(row) : 0;

    private bool IsKnown(InvenItem item) => Tables.Find<ItemRawData>(item.dwItemIndex) is not null;

    /// <summary>An item without a row takes no room and is worn no more. It stays the character's, and is back in the bag when its row is.</summary>
    private void SetUnknownAside(Character character, Bag bag)
    {
        bag.Items.AddRange(bag.Unknown.Where(IsKnown));
        bag.Unknown.RemoveAll(IsKnown);
        if (bag.Items.FindAll(item => !IsKnown(item)) is not { Count: > 0 } unknown)
            return;

        int[] serials = [.. unknown.Select(static item => item.itemSerial)];
        World.Raise(new ItemsExpiring(character, serials));
        bag.Items.RemoveAll(item => serials.Contains(item.itemSerial));
        bag.Unknown.AddRange(unknown.Select(static item => item with { soulStoneSocketArr = null! }));
        bag.Unplug(serials);
        Engine.Log.Warning($"{character.Name} has items without a row, which wait beside the bag: {string.Join(", ", unknown.Select(static item => item.dwItemIndex))}.");
    }
}
