/*
 * Stores which pets walk with a preset and which of them are visible, then tells the owner and the
 * others. ChangePets has Accept check the request, puts the new pets into the preset and hands
 * TellPets to Announce; TellPets answers the owner with the full set, and ShowPets sends the
 * others a copy in which hidden pets are 0.
 */
namespace Server;

// The pet that walks with a preset.
internal sealed partial class Equipment
{
    private void ChangePets(Player player, CS_CharacterPetWalkIngSet request)
    {
        // The lambda gives the single slot that a pet's subtype allows. Without a preset from
        // Accept, nothing is stored or announced.
        if (Accept<SC_CharacterPetWalkIngSet>(player, request.charNo, request.petSetIdx, request.petPreset.snArr,
            row => [(int)ItemDataTable.SubTypeToPetSlotIndex(row.SubType)]) is not { } preset)
            return;
        preset.Pets = request.petPreset;
        Announce(player, request.petSetIdx, TellPets);
    }

    private static void TellPets(Player player, byte index, Preset preset, StatusList status)
    {
        player.Send(new SC_CharacterPetWalkIngSet { eResult = E_RESULT.SUCCESSED, charNo = player.Character.Number, petSetIdx = index, petPreset = preset.Pets, statusData = status });
        ShowPets(player, index, preset, status);
    }

    private static void ShowPets(Player player, byte index, Preset preset, StatusList status) => TellOthers(player, index, new SC_CharacterPetWalkIngSetHost
    {
        charNo = player.Character.Number,
        petSetIdx = index,
        visible = preset.Pets.visible,
        invenItemArr = SeenPets(player.Character, preset.Pets),
    });

    /// <summary>The others show every pet that they know of, so a hidden one is kept from them.</summary>
    private static InvenItem[] SeenPets(Character character, PetPreset pets) => Items(character, [.. pets.snArr.Zip(pets.visible, (serial, visible) => visible == 0 ? 0 : serial)]);
}
