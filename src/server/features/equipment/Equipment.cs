/*
 * Turns what a character wears into stats, skills and the records that describe him to clients.
 * Register ties requests and events to their handlers, and its Fills lines have a Loadout or a
 * character record completed from the preset in use. The state lies with the character: Outfit has
 * the presets, the active index and the set pieces, and Bag has the items by serial, where 0 is an
 * empty slot. After a change, ReloadWorn renews the actor and then what depends on it, while
 * Refresh also covers the presets that are not active.
 */
namespace Server;

/// <summary>What a character wears, and what that adds to its stats. It starts with the gear of its class.</summary>
internal sealed partial class Equipment : Feature
{
    private Stats Stats => World.Get<Stats>();

    protected override void Register()
    {
        On<CS_CharacterEquipSet>(ChangeGear);
        On<CS_CharacterCostumeSet>(ChangeCostumes);
        On<CS_CharacterPetWalkIngSet>(ChangePets);
        On<CS_CharacterSoulItemEquipSet>(ChangeSoulItems);
        On<CS_CharacterSetUsedItemSet>(ChangeItemSet);
        RegisterPresets();

        When<CharacterCreated>(created => GiveStartingGear(created.Character));
        When<CharacterListing>(listing => Inventory.Send(listing.Player, E_SEND_INVEN_TYPE.PREVIEW_EQUIP, Items(listing.Character, [.. Worn(listing.Character).Slots().SelectMany(slots => slots)])));
        When<ItemsExpiring>(TakeOff);
        // GiveAndWear raises such deeds as well, so starting gear counts towards its set like any
        // other.
        When<Deed>(NoteSetPiece);

        Fills<Loadout>(AddGear);
        Fills<InvenCharacter>(Describe);
        Fills<Share.CharacterPreset>(Describe);
        Fills<FieldCharacter>(Describe);
        Fills<PublicCharacter>(Describe);
    }

    /// <summary>Nobody is told.</summary>
    public void GiveAndWear(Character character, int itemIndex)
    {
        // An unknown index throws, and so does gear whose subtype has no slot, at First below. An
        // item that fits several slots goes to the first, in place of whatever that slot held.
        var row = Tables.Find<ItemRawData>(itemIndex) ?? throw new ArgumentException($"There is no item {itemIndex}.");
        var (serials, slot) = row.Type switch
        {
            E_ITEM_TYPE.SOUL_ITEM_EQUIP => (Worn(character).SoulItems.snArr, (int)ItemDataTable.SubTypeToSoulItemSlotIndex(row.SubType)),
            E_ITEM_TYPE.COSTUME => (Worn(character).Costumes.snArr, (int)ItemDataTable.SubTypeToCostumeSlotIndex(row.SubType)),
            _ => (Worn(character).Gear.snArr, GearSlots(row).First()),
        };
        serials[slot] = World.Get<Inventory>().Create(character, row).itemSerial;
        // Raised once the item is on, so that stats made anew by a listener already include it.
        World.Raise(new Deed(character, DeedKind.GotItem, itemIndex));
    }

    /// <summary>Puts gear of its class on a character that belongs to no player, grown as players of that level have it. Nobody is told.</summary>
    public void GiveGearOfLevel(Character character, int level)
    {
        // The best row for a slot comes first: highest level limit, then lowest grade. At level
        // 30, a sword for 30 of grade 1 goes before one for 30 of grade 2, and both before one for
        // 20. Items for level 1 and slots that belong to a content are left out.
        var fitting =
            from row in Tables.Rows<ItemRawData>()
            where row.Type == E_ITEM_TYPE.EQUIP && row.limitLv > 1 && row.limitLv <= Math.Min(level, character.Level) && IsOfClass(character, row)
                && GearSlots(row).Any(slot => ItemDataTable.GetContentLimitTypeOfCharacterEquipSlot((E_CHARACTER_EQUIP_SLOT)slot) == E_CONTENT_TYPE.NONE)
            orderby row.limitLv descending, row.grade
            select row;
        // DistinctBy keeps the first row for each slot, which is why the order above matters. A
        // slot with no fitting row keeps what it had.
        foreach (var row in fitting.DistinctBy(row => GearSlots(row).First()).ToList())
            GiveAndWear(character, row.Index);
        // Has to follow the loop, as it grows what is worn by then.
        World.Get<ItemLevels>().GrowWorn(character, level);
    }

    /// <summary>Tells the player and the host of new stats, after something that counts in each preset has changed.</summary>
    public void Refresh(Player player)
    {
        // Leaves out the active preset, which Stats.Send and ReloadWorn deal with next.
        TellSpareStats(player.Character);
        Stats.Send(player);
        ReloadWorn(player);
        ReportWorn(player.Character);
    }

    /// <summary>An item's own skill rises with its grade.</summary>
    public static int SkillLevelOf(ItemRawData item) => SkillLevelData.MakeKey(item.refSkillIndex1, item.grade - ActiveSkillController.GradeOfLevelZero);

    /// <summary>Adds what the options of the items give. A serial may be empty.</summary>
    public void AddOptions(StatusCollection status, Character character, IEnumerable<int> serials, bool areInEthosWeapon = false)
    {
        foreach (var serial in serials)
        {
            // An empty or unknown serial has no row and adds nothing, so callers may pass whole
            // slot arrays.
            if (World.Get<Inventory>().RowOf(character, serial) is { } row)
            {
                // Only soul items have a sphere ratio; for other types it is 0.
                World.Get<Stats>().Rules.AddOptions(status, new(character.State<Bag>()[serial], row)
                {
                    WearerLevel = character.Level,
                    SphereRatio = row.Type == E_ITEM_TYPE.SOUL_ITEM_EQUIP ? World.Get<SoulSpheres>().RatioOf(character, row) : 0,
                    IsInEthosWeapon = areInEthosWeapon,
                });
            }
        }
    }

    private static Preset Worn(Character character) => character.State<Outfit>().Worn();

    /// <summary>An empty slot has an empty record.</summary>
    private static InvenItem[] Items(Character character, int[] serials) => [.. serials.Select(serial => character.State<Bag>()[serial])];

    /// <summary>
    /// A subtype without slots gives an empty list, and Accept then refuses the item as of the
    /// wrong type.
    /// </summary>
    private static IEnumerable<int> GearSlots(ItemRawData row) => (ItemDataTable.SubTypeToCharacterEquipSlots(row.SubType) ?? []).Select(slot => (int)slot);

    public static void ReloadActor(Player player)
    {
        if (player.Actor is not { } actor)
            return;

        // Must come before the messages, which read the stats that it renews.
        actor.Reload();
        var character = actor.Character;
        // The others get the base stats of the preset, and everyone, the owner too, gets the
        // actor's stats as they now stand.
        actor.Host.Broadcast(new SC_CharacterStatusHost { charNo = character.Number, presetIdx = (byte)character.State<Outfit>().Active, statusData = actor.BaseStatus }, except: actor);
        actor.Host.Broadcast(new SC_ActorStatus { actorId = actor.Id, statusData = actor.Status });
    }

    private void ReloadWorn(Player player)
    {
        ReloadActor(player);
        // ReloadActor returns quietly without an actor, so the check is needed again for the calls
        // below.
        if (player.Actor is not { } actor)
            return;
        World.Get<Pets>().UpdateSynergies(actor);
        World.Get<CostumeBuffs>().Update(actor);
    }

    /// <summary>
    /// An item that the table does not know belongs to set 0, which stands for none.
    /// </summary>
    private int SetOf(int piece) => Tables.Find<ItemRawData>(piece)?.refSetItemIndex ?? 0;

    private void Describe(Character character, ref InvenCharacter record)
    {
        var outfit = character.State<Outfit>();
        record.presetSize = (short)outfit.All().Count;
        // Counts the noted pieces for each set and lists the sets with enough of them. Pieces of
        // sets 5, 5, 5 and 8 count as three and one; were SmallestSet 2, only set 5 would be
        // listed. The pieces themselves are all sent below, also those of sets that are too small.
        uint[] usable = [.. outfit.SetPieces.CountBy(SetOf).Where(static set => set.Value >= ItemSetIndicatorInformation.SmallestSet).Select(static set => (uint)set.Key)];
        record.charItemSet = new()
        {
            itemSetIndexArrSize = (ushort)usable.Length,
            itemSetIndexArr = usable,
            itemIndexArrSize = (ushort)outfit.SetPieces.Count,
            itemIndexArr = [.. outfit.SetPieces.Select(static piece => (uint)piece)],
        };
    }

    private static void Describe(Character character, ref Share.CharacterPreset record)
    {
        var worn = Worn(character);
        (record.presetType, record.usedItemSetIndex) = (character.State<Outfit>().Active, worn.ItemSet);
        (record.equipPreset, record.costumePreset, record.petPreset, record.soulItemPreset) = (worn.Gear, worn.Costumes, worn.Pets, worn.SoulItems);
    }

    private static void Describe(Character character, ref FieldCharacter record)
    {
        var worn = Worn(character);
        (record.equipPreset, record.equipItems) = (worn.Gear, Items(character, worn.Gear.snArr));
        (record.costumePreset, record.costumeItems) = (worn.Costumes, Items(character, worn.Costumes.snArr));
        (record.petPreset, record.petItems) = (worn.Pets, SeenPets(character, worn.Pets));
        (record.soulItemPreset, record.soulItems) = (worn.SoulItems, Items(character, worn.SoulItems.snArr));
    }

    private static void Describe(Character character, ref PublicCharacter record)
    {
        var worn = Worn(character);
        (record.itemList, record.costumeList) = (Filled(worn.Gear.snArr), Filled(worn.Costumes.snArr));
        (record.petList, record.soulItemList) = (Filled(worn.Pets.snArr), Filled(worn.SoulItems.snArr));
        // Reads the gear list just filled, so it must stay after it. Only stones in gear are
        // gathered, and an item without a socket array adds none.
        record.soulStones = Filled([.. record.itemList.SelectMany(item => item.soulStoneSocketArr ?? [])]);
        record.ethosAttachment = character.State<Bag>().SocketsOf(worn.Gear.snArr[(int)E_CHARACTER_EQUIP_SLOT.WEAPON]);
        record.ethosSocketItemArr = Filled(record.ethosAttachment.socketItems);

        // Drops the empty slots, so a place in these lists does not tell the slot, unlike in the
        // record for the field above, which keeps them.
        InvenItem[] Filled(int[] serials) => System.Array.FindAll(Items(character, serials), item => item.itemSerial != 0);
    }

    /// <summary>Goals keep the highest level at which an item was worn.</summary>
    private void ReportWorn(Character character)
    {
        // Looks at the gear of the active preset only. An item is reported again at each call,
        // with the level it has now.
        foreach (var item in Items(character, Worn(character).Gear.snArr).Where(item => item.itemSerial != 0))
            World.Raise(new Acted(character, CONTENTS_ACTION.EQUIP_EQUIP_ITEM, item.nLv, (int)item.dwItemIndex));
    }

    private CharacterDataRecord ClassOf(Character character) => Tables.Find<CharacterDataRecord>(character.Class)!;

    private void GiveStartingGear(Character character)
    {
        for (var slot = E_CHARACTER_EQUIP_SLOT.WEAPON; slot < E_CHARACTER_EQUIP_SLOT.MAX; slot++)
        {
            // A class without a default item for a slot leaves it empty.
            if (ClassOf(character).GetDefaultItemIndex(slot) is > 0 and var item)
                GiveAndWear(character, item);
        }
    }

    private void NoteSetPiece(Deed deed)
    {
        // Each item index is noted once, so a second copy of a piece does not bring the set any
        // further. Runes, pets and items of other classes do not count.
        if (deed.Kind == DeedKind.GotItem && Tables.Find<ItemRawData>(deed.Subject) is { refSetItemIndex: > 0, Type: not (E_ITEM_TYPE.RUNE or E_ITEM_TYPE.PET) } row && IsOfClass(deed.Character, row)
            && deed.Character.State<Outfit>().SetPieces is var pieces && !pieces.Contains(row.Index))
        {
            pieces.Add(row.Index);
            // The stats change for any preset that uses this set, be it active or not. A character
            // without a player has the piece noted and needs no message.
            if (deed.Character.State<Outfit>().All().Exists(preset => preset.ItemSet == row.refSetItemIndex) && World.PlayerOf(deed.Character) is { } player)
                Refresh(player);
        }
    }

    /// <summary>
    /// Class 0 on an item means that all may use it; otherwise the class must be in the character's
    /// line-up.
    /// </summary>
    private bool IsOfClass(Character character, ItemRawData row) => row.refUsingCharacterClassIndex == 0 || Tables.LineUpOf(character).Contains(row.refUsingCharacterClassIndex);

    private void AddGear(Character character, ref Loadout loadout)
    {
        var outfit = character.State<Outfit>();
        // A loadout that names no preset is for the active one; one that is named must exist.
        var preset = outfit[loadout.Preset ?? outfit.Active]!;
        AddOptions(loadout.Status, character, preset.Slots().SelectMany(serials => serials));
        // The bonus goes by the pieces noted in SetPieces, worn or not, and not by what is in the
        // slots.
        Tables.Find<ItemSetData>(preset.ItemSet)?.AddStats(loadout.Status, outfit.SetPieces.Count(piece => SetOf(piece) == preset.ItemSet));

        // Empty hands hold the weapons of the class, without their stats.
        var (inventory, characterClass) = (World.Get<Inventory>(), ClassOf(character));
        var (weapon, subWeapon) = (InHand(E_CHARACTER_EQUIP_SLOT.WEAPON), InHand(E_CHARACTER_EQUIP_SLOT.SUBWEAPON));
        if (weapon is not null)
        {
            // An awakened class strikes with its own blows, whatever weapon it holds.
            int[] blows = characterClass.IsAwakenAttak()
                ? [characterClass.SkillIndexAttack1, characterClass.SkillIndexAttack2, characterClass.SkillIndexAttack3, characterClass.SkillIndexAttack4]
                : [weapon.refSkillIndexAttack1, weapon.refSkillIndexAttack2, weapon.refSkillIndexAttack3, weapon.refSkillIndexAttack4];
            // Blows have no place on the pad. NONE marks that, and CooldownsOf passes over them
            // for it.
            foreach (var blow in Skills.FirstLevels(blows))
                loadout.Skills[blow] = E_SKILL_SLOT_POS.NONE;
            foreach (var evade in Skills.FirstLevels(weapon.RefSkillIndexEvade))
                loadout.Skills[evade] = E_SKILL_SLOT_POS.WEAPON_EVADE;
        }

        // Skills are keyed by their level's index, so where two of these items share a skill at
        // the same level, the later call wins: costume over sub weapon, and that over weapon.
        AddSkill(loadout, E_SKILL_SLOT_POS.WEAPON_ACTIVE, weapon);
        AddSkill(loadout, E_SKILL_SLOT_POS.SUB_WEAPON_ACTIVE, subWeapon);
        // There is no default for a costume weapon: with the slot empty the row is null and
        // AddSkill does nothing.
        AddSkill(loadout, E_SKILL_SLOT_POS.COSTUME_WEAPON_ACTIVE, inventory.RowOf(character, preset.Costumes.snArr[(int)E_CHARACTER_COSTUME_SLOT.WEAPON]));

        // A default weapon is found by its table index and has no serial, so AddOptions above
        // never met it.
        ItemRawData? InHand(E_CHARACTER_EQUIP_SLOT slot) =>
            inventory.RowOf(character, preset.Gear.snArr[(int)slot]) ?? Tables.Find<ItemRawData>(characterClass.GetDefaultItemIndex(slot));
    }

    private static void AddSkill(Loadout loadout, E_SKILL_SLOT_POS place, ItemRawData? item)
    {
        if (item is { refSkillIndex1: > 0 })
            loadout.Skills[SkillLevelOf(item)] = place;
    }

    private StatusList StatsIn(Character character, int preset) => Stats.Of(character, preset);
}
