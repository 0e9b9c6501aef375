/*
 * Ties each incoming message about worn equipment, costumes, soul items and wings to the handler
 * that applies it.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void WornRows()
    {
        // False marks a change outside a switch of presets, so the handler dresses the character
        // only if the reply names the current preset.
        Row<SC_CharacterEquipSet>(reply => PacketFlow_Item.SC_CharacterEquipSet(reply, isPresetChange: false));
        Row<SC_CharacterEquipSetHost>(relay => PacketFlow_Item.SC_CharacterEquipSetHost(relay, isPresetChange: false));
        Row<SC_CharacterCostumeSet>(reply => PacketFlow_Item.SC_CharacterCostumeSet(reply, isPresetChange: false));
        Row<SC_CharacterCostumeSetHost>(relay => PacketFlow_Item.SC_CharacterCostumeSetHost(relay, isPresetChange: false));
        Row<SC_CharacterSoulItemEquipSet>(reply => PacketFlow_Item.SC_CharacterSoulItemEquipSet(reply, isPresetChange: false));
        Row<SC_CharacterSoulItemEquipSetHost>(relay => PacketFlow_Item.SC_CharacterSoulItemEquipSetHost(relay, isPresetChange: false));
        Row<SC_CharacterWingState>(PacketFlow.SC_CharacterWingState);
    }
}
