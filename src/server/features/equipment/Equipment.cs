namespace Server;

/// <summary>The serials of what a character wears, by slot.</summary>
internal sealed class Outfit
{
    /// <summary>Null until it has got its starting gear.</summary>
    public EquipPreset? Preset { get; set; }
}

/// <summary>What a character wears. It starts with the gear of its class.</summary>
internal sealed class Equipment : Feature
{
    protected override void Register()
    {
        On<CS_CharacterEquipSet>(Change);
        When<CharacterListing>(listing => Inventory.Send(listing.Player, E_SEND_INVEN_TYPE.PREVIEW_EQUIP, WornBy(listing.Character)));

        // Before the bag is sent.
        When<CharacterSelected>(selected => PresetOf(selected.Player.Character), order: -1);

        Fills<Loadout>(AddGear);
        Fills((Character character, ref Share.CharacterPreset preset) => preset.equipPreset = PresetOf(character));
        Fills((Character character, ref FieldCharacter record) => (record.equipPreset, record.equipItems) = (PresetOf(character), WornBy(character)));
    }

    /// <summary>Nobody is told.</summary>
    public void GiveAndWear(Character character, int itemIndex)
    {
        var row = Tables.Find<ItemRawData>(itemIndex) ?? throw new ArgumentException($"There is no item {itemIndex}.");
        PresetOf(character).snArr[(int)SlotsFor(row).First()] = Inventory.Create(character, row).itemSerial;
    }

    private static IEnumerable<E_CHARACTER_EQUIP_SLOT> SlotsFor(ItemRawData row) => ItemDataTable.SubTypeToCharacterEquipSlots(row.SubType) ?? [];

    private CharacterDataRecord ClassOf(Character character) => Tables.Find<CharacterDataRecord>(character.Class)!;

    /// <summary>The starting gear comes with the first look, so characters from before there was any get it too.</summary>
    private EquipPreset PresetOf(Character character) => character.State<Outfit>().Preset ??= new EquipPreset
    {
        snArr =
        [
            .. from slot in Enumerable.Range(0, (int)E_CHARACTER_EQUIP_SLOT.MAX)
               let row = Tables.Find<ItemRawData>(ClassOf(character).GetDefaultItemIndex((E_CHARACTER_EQUIP_SLOT)slot))
               select row is null ? 0 : Inventory.Create(character, row).itemSerial,
        ],
        isVisibleHead = true,
        isVisibleWing = true,
    };

    /// <summary>By slot; an empty slot has an empty record.</summary>
    private InvenItem[] WornBy(Character character) => [.. PresetOf(character).snArr.Select(serial => character.State<Bag>()[serial])];

    private void AddGear(Character character, ref Loadout loadout)
    {
        var worn = WornBy(character);
        foreach (var item in worn)
        {
            if (Tables.Find<ItemRawData>(item.dwItemIndex) is { } row)
                loadout.Worn.Add(new WornItem(row, item.nLv));
        }

        // Empty hands hold the weapon of the class, without its stats.
        var held = worn[(int)E_CHARACTER_EQUIP_SLOT.WEAPON].dwItemIndex;
        if (Tables.Find<ItemRawData>(held != 0 ? held : ClassOf(character).RefItemIndexWeapon) is { } weapon)
        {
            loadout.Skills.UnionWith(Skills.FirstLevels(
                weapon.refSkillIndexAttack1, weapon.refSkillIndexAttack2, weapon.refSkillIndexAttack3, weapon.refSkillIndexAttack4, weapon.RefSkillIndexEvade));
        }
    }

    private void Change(Player player, CS_CharacterEquipSet request)
    {
        var (character, preset) = (player.Character, request.equipPreset);
        if (request.charNo != character.Number || request.equipSetIdx != 0 || !CanWear(character, preset.snArr))
        {
            player.Refuse<SC_CharacterEquipSet>(E_RESULT.FAILED_WRONG_ITEM_TYPE);
            return;
        }

        character.State<Outfit>().Preset = preset;
        var status = World.Get<Stats>().Of(character);
        player.Send(new SC_CharacterEquipSet { eResult = E_RESULT.SUCCESSED, charNo = character.Number, equipPreset = preset, statusData = status });
        if (player.Actor is not { } actor)
            return;

        actor.Reload();
        actor.Host.Broadcast(new SC_ActorStatus { actorId = actor.Id, statusData = actor.Status });
        actor.Host.Broadcast(except: actor, message: new SC_CharacterEquipSetHost
        {
            charNo = character.Number,
            isVisibleHead = preset.isVisibleHead,
            isVisibleWing = preset.isVisibleWing,
            invenItemArr = WornBy(character),
        });
    }

    private bool CanWear(Character character, int[] serials) => serials.Index().All(slot => slot.Item == 0
        || serials.IndexOf(slot.Item) == slot.Index && Fits(character, character.State<Bag>()[slot.Item], (E_CHARACTER_EQUIP_SLOT)slot.Index));

    private bool Fits(Character character, InvenItem item, E_CHARACTER_EQUIP_SLOT slot) =>
        Tables.Find<ItemRawData>(item.dwItemIndex) is { } row && SlotsFor(row).Contains(slot) && row.limitLv <= character.Level
        && (row.refUsingCharacterClassIndex == 0 || row.refUsingCharacterClassIndex == character.Class);
}
