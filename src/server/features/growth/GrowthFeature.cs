using BNLib;
using static CONTENTS_ACTION;

namespace Server;

/// <summary>What the operations of item growth share. Each checks everything, then pays, then changes the items and replies.</summary>
internal abstract class GrowthFeature : Feature
{
    private static readonly (CONTENTS_ACTION Any, CONTENTS_ACTION Grade, CONTENTS_ACTION Weapon, CONTENTS_ACTION Armor, CONTENTS_ACTION Accessory, CONTENTS_ACTION SubWeapon)[] Actions =
    [
        (LEVELUP_EQUIP_ITEM, LEVELUP_GRADE_ITEM, LEVELUP_WEAPON_ITEM, LEVELUP_ARMOR_ITEM, LEVELUP_ACC_ITEM, LEVELUP_SUBWEAPON_ITEM),
        (COMPISITE_EQUIP_ITEM, COMPOSITE_GRADE_ITEM, COMPOSITE_WEAPON_ITEM, COMPOSITE_ARMOR_ITEM, COMPOSITE_ACC_ITEM, COMPOSITE_SUBWEAPON_ITEM),
        (UPGRADE_EQUIP_ITEM, UPGRADE_GRADE_ITEM, UPGRADE_WEAPON_ITEM, UPGRADE_ARMOR_ITEM, UPGRADE_ACC_ITEM, UPGRADE_SUBWEAPON_ITEM),
        (OVERLEVEL_EQUIP_ITEM, OVERLEVEL_GRADE_ITEM, OVERLEVEL_WEAPON_ITEM, OVERLEVEL_ARMOR_ITEM, OVERLEVEL_ACC_ITEM, OVERLEVEL_SUBWEAPON_ITEM),
        (ENCHANT_EQUIP_ITEM, ENCHANT_GRADE_ITEM, ENCHANT_WEAPON_ITEM, ENCHANT_ARMOR_ITEM, ENCHANT_ACC_ITEM, ENCHANT_SUBWEAPON_ITEM),
    ];

    private GrowthRules? rules;

    protected GrowthRules Rules => rules ??= new(
        new() { List = [.. Tables.Rows<ItemLevelData>()] }, new() { List = [.. Tables.Rows<ItemLevelUpCostData>()] },
        new() { List = [.. Tables.Rows<ItemLevelUpCostAddData>()] }, new() { List = [.. Tables.Rows<ItemGrowCostData>()] });

    protected Inventory Inventory => World.Get<Inventory>();

    protected static Bag BagOf(Player player) => player.Character.State<Bag>();

    protected static Money Coins(long amount) => new(E_PRICE_TYPE.COIN, amount);

    /// <summary>By slot, of the preset that a loadout is for. An empty slot has an empty record.</summary>
    protected static IEnumerable<InvenItem> WornGear(Character character, Loadout loadout) =>
        character.State<Outfit>()[loadout.Preset ?? character.State<Outfit>().Active]!.Gear.snArr.Select(serial => character.State<Bag>()[serial]);

    /// <summary>A request whose handler replies to a success itself, and returns the reason for anything else.</summary>
    protected void On<TRequest, TReply>(Func<Player, TRequest, E_RESULT> handle) where TRequest : Packet, new() where TReply : Packet, new() => On<TRequest>((player, request) =>
    {
        if (handle(player, request) is not E_RESULT.SUCCESSED and var refusal)
            player.Refuse<TReply>(refusal);
    });

    /// <summary>Null when the player has no such item.</summary>
    protected GrowthItem? Find(Player player, int serial) => Inventory.RowOf(player.Character, serial) is { } row ? new(BagOf(player)[serial], row) : null;

    /// <summary>The items that a request gives up whole: at least one, none twice, none in use, and each one that fits. 0 is padding.</summary>
    protected bool TryFindMaterials(Player player, GrowthItem main, int[] serials, Func<GrowthItem, GrowthItem, bool> fits, out GrowthItem[] materials, out E_RESULT refusal)
    {
        int[] named = [.. serials.Where(serial => serial != InvenItemClient.Invalid_Serial)];
        refusal = named.Length == 0 || named.Append(main.Serial).Distinct().Count() <= named.Length
            ? E_RESULT.FAILED_WRONG_INPUT1
            : named.Select(Check).FirstOrDefault(check => check != E_RESULT.SUCCESSED, E_RESULT.SUCCESSED);
        materials = refusal == E_RESULT.SUCCESSED ? [.. named.Select(serial => Find(player, serial)!.Value)] : [];
        return refusal == E_RESULT.SUCCESSED;

        // The client removes a material whatever its count, so a stack cannot be one.
        E_RESULT Check(int serial) => Inventory.CheckSpendable(player.Character, serial, 1) is not E_RESULT.SUCCESSED and var inUse ? inUse
            : BagOf(player)[serial].wStackCnt == 1 && fits(main, Find(player, serial)!.Value) ? E_RESULT.SUCCESSED
            : E_RESULT.FAILED_WRONG_ITEM_TYPE;
    }

    /// <summary>Takes the materials out of the bag, and returns their serials.</summary>
    protected static int[] Consume(Player player, params GrowthItem[] materials) => [.. materials.Select(material => BagOf(player).Take(material.Serial, 1).itemSerial)];

    /// <summary>Sends the reply with its balances. The stats of what is worn go ahead of it.</summary>
    protected E_RESULT Reply<T>(Player player, T reply, params int[] changedItems) where T : Packet
    {
        World.Get<Equipment>().ItemsChanged(player, changedItems);
        player.Send(Currencies.WithTotals(player.Character, reply));
        return E_RESULT.SUCCESSED;
    }

    /// <summary>For cheats: changes all the gear that the player wears, and tells him.</summary>
    protected void ChangeWorn(Player player, Func<InvenItem, GrowthItem, InvenItem> change)
    {
        var bag = BagOf(player);
        int[] worn = [.. player.Character.State<Outfit>().Worn().Gear.snArr.Where(serial => serial != InvenItemClient.Invalid_Serial)];
        InvenItem[] changed = [.. worn.Select(serial => bag.Update(change(bag[serial], Find(player, serial)!.Value)))];
        Reply(player, new SC_ItemUpdateSlot { charNo = player.Character.Number, invenItemArrCnt = changed.Length, invenItemArr = changed }, worn);
    }

    /// <summary>Counts an operation on equipment for achievements and missions: as such, by grade and by kind.</summary>
    protected void Report(Player player, CONTENTS_ACTION operation, GrowthItem item)
    {
        if (PetAction(operation, item) is not NONE and var petAction)
            World.Raise(new Acted(player.Character, petAction, Subject: item.Index));
        if (item.Type != E_ITEM_TYPE.EQUIP)
            return;

        var actions = Actions.Single(actions => actions.Any == operation);
        var byKind = item.SubType == E_ITEM_SUB_TYPE.EQUIP_SUBWEAPON ? actions.SubWeapon
            : item.SubType.IsArmor() ? actions.Armor
            : item.SubType.IsAccessory() ? actions.Accessory
            : item.SubType != E_ITEM_SUB_TYPE.EQUIP_WING ? actions.Weapon
            : operation == ENCHANT_EQUIP_ITEM ? ENCHANT_WING_ITEM : LEVELUP_WING_ITEM;
        World.Raise(new Acted(player.Character, operation, Subject: item.Index));
        World.Raise(new Acted(player.Character, actions.Grade, Subject: item.Grade));
        World.Raise(new Acted(player.Character, byKind, Subject: item.Index));
    }

    /// <summary>What pets wear is counted by its slot.</summary>
    private static CONTENTS_ACTION PetAction(CONTENTS_ACTION operation, GrowthItem item) => (operation, item.Type) switch
    {
        (UPGRADE_EQUIP_ITEM, E_ITEM_TYPE.PET) => UPGRADE_PET,
        (UPGRADE_EQUIP_ITEM, E_ITEM_TYPE.PET_EQUIP) => UPGRADE_PET_EQUIP_WEAPON + (item.SubType - E_ITEM_SUB_TYPE.EQUIP_PET_WEAPON),
        (LEVELUP_EQUIP_ITEM, E_ITEM_TYPE.PET_EQUIP) => LEVELUP_PET_EQUIP_WEAPON + (item.SubType - E_ITEM_SUB_TYPE.EQUIP_PET_WEAPON),
        _ => NONE,
    };
}
