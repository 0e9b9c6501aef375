/*
 * Keeps a level per sphere slot for each character and turns the sum of a sphere's levels into the
 * ratio for its soul items. A client's request goes through Amplify, which checks and charges it;
 * the cheat checks only that the step exists. Both then go to Reach, which stores the level,
 * notifies the equipment and answers the player. After a reconnect the stored levels are sent
 * again through Tell, with nothing stored or charged.
 */
using static E_RESULT;

namespace Server;

/// <summary>The levels of the slots that a character has raised, by slot index.</summary>
internal sealed class SphereLevels
{
    /// <summary>
    /// A slot that was never raised has no entry and counts as level 0.
    /// </summary>
    public Dictionary<int, int> Slots { get; } = [];
}

/// <summary>The two soul spheres, which amplify the soul items that are worn. Raising a slot always succeeds.</summary>
internal sealed class SoulSpheres : GrowthFeature
{
    private SoulSphereLevelDataTable Ratios => field ??= SoulSphereLevelDataTable.Of(Tables.Rows<SoulSphereLevelData>());
    /// <summary>
    /// Built on first use and then kept. Two rows with the same slot and level would make
    /// ToDictionary throw.
    /// </summary>
    private Dictionary<(int Slot, int Level), SoulSphereSlotEnchantData> Steps =>
        field ??= Tables.Rows<SoulSphereSlotEnchantData>().ToDictionary(row => (row.SlotIndex, row.SlotLevel));

    protected override void Register()
    {
        On<CS_CharacterSoulSphereEnchant, SC_CharacterSoulSphereEnchant>(Amplify);
        When<Reconnected>(again =>
        {
            foreach (var (index, level) in LevelsOf(again.Player.Character))
            {
                if (Tables.Find<SoulSphereSlotData>(index) is { } slot)
                    Tell(again.Player, slot, level, stacks: []);
            }
        }, order: 1);
        Cheat(E_CHEAT_TYPE.SOUL_SPHERE_SLOT_LEVEL, SetLevel);
        Fills((Character character, ref SC_CharacterSelect record) => record.soulSphereEquip = Describe(character));
        Fills((Character character, ref InvenCharacter record) => record.soulSphereEquip = Describe(character));
        Fills((Character character, ref PublicCharacter record) => record.soulSphereEquip = Describe(character));
    }

    private static Dictionary<int, int> LevelsOf(Character character) => character.State<SphereLevels>().Slots;

    /// <summary>What the sphere of its side adds to a soul item.</summary>
    public float RatioOf(Character character, ItemRawData soulItem)
    {
        var sphere = soulItem.SubType == E_ITEM_SUB_TYPE.SOUL_EQUIP_TOP ? E_CHARACTER_SOUL_SPHERE_SLOT.TOP : E_CHARACTER_SOUL_SPHERE_SLOT.WEAPON;
        // Levels are summed over the slots of this sphere alone: two of its slots at levels 3 and
        // 2 look up the ratio at 5. A stored slot without a table row adds nothing.
        return Ratios.RatioAt(sphere, LevelsOf(character).Where(slot => Tables.Find<SoulSphereSlotData>(slot.Key)?.SphereType == sphere).Sum(slot => slot.Value));
    }

    /// <summary>
    /// Sends the index of the enchant row reached, not the level; a slot whose level has no row is
    /// left out.
    /// </summary>
    private SoulSphereEquip Describe(Character character) => new()
    {
        slotEnchantIndexArr = [.. LevelsOf(character).Select(slot => Steps.GetValueOrDefault((slot.Key, slot.Value))?.Index).OfType<int>()],
    };

    private E_RESULT Amplify(Player player, CS_CharacterSoulSphereEnchant request)
    {
        // The client must name exactly the next level, 1 for an untouched slot, so a repeated
        // request is refused before it costs anything.
        var (character, level) = (player.Character, LevelsOf(player.Character).GetValueOrDefault(request.soulSphereSlotIndex) + 1);
        if (Tables.Find<SoulSphereSlotData>(request.soulSphereSlotIndex) is not { } slot || slot.SphereType != request.soulSphereType
            || request.soulSphereSlotNextLevel != level || !Steps.TryGetValue((slot.SlotIndex, level), out var step))
            return FAILED_WRONG_INPUT1;
        // The line-up must be larger than SlotOpen: at 2, a third entry is needed.
        if (Tables.LineUpOf(character).Count <= slot.SlotOpen)
            return FAILED_CANNOT_ENTER_CONTENTS;

        // Serials are noted before the payment, while Tell reads the amounts after it.
        int[] stacks = [.. step.Materials.Select(material => BagOf(player).StackOf(material.Item).itemSerial)];
        if (!World.TryPay(character, out var refusal, [Coins(step.GoldCost), .. step.Materials.Select(material => new ItemCost(material.Item, material.Amount))]))
            return refusal;

        Reach(player, slot, level, stacks);
        World.Raise(new Acted(character, CONTENTS_ACTION.ENCHANT_SOUL_SPHERE, Subject: slot.SlotIndex));
        return SUCCESSED;
    }

    /// <summary>Takes a slot's index and a level.</summary>
    private bool SetLevel(Player player, string[] arguments)
    {
        if (arguments is not [var slotText, var levelText, ..] || !Steps.TryGetValue((slotText.ToInt32(), levelText.ToInt32()), out var step))
            return false;

        Reach(player, Tables.Find<SoulSphereSlotData>(step.SlotIndex)!, step.SlotLevel, stacks: []);
        return true;
    }

    private void Reach(Player player, SoulSphereSlotData slot, int level, int[] stacks)
    {
        // Stored before the equipment is told, so that RatioOf already counts the new level.
        LevelsOf(player.Character)[slot.SlotIndex] = level;
        World.Get<Equipment>().SoulItemsChanged(player, serial => serial != InvenItemClient.Invalid_Serial);
        Tell(player, slot, level, stacks);
    }

    private void Tell(Player player, SoulSphereSlotData slot, int level, int[] stacks) => Reply(player, new SC_CharacterSoulSphereEnchant
    {
        result = SUCCESSED,
        soulSphereType = slot.SphereType,
        soulSphereSlotIndex = slot.SlotIndex,
        soulSphereSlotNewLevel = level,
        remainMaterialItemArr = [.. stacks.Select(serial => new SoulSphereSlotEnchantMaterialItem { itemSerial = serial, amount = BagOf(player)[serial].wStackCnt })],
    });
}
