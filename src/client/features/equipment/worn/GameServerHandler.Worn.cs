namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void WornRows()
    {
        Row<SC_InvenItem>(PacketFlow_Item.SC_InvenItem);
        Row<SC_CharacterEquipSet>(PacketFlow_Item.SC_CharacterEquipSet);
        Row<SC_CharacterEquipSetHost>(relay => PacketFlow_Item.SC_CharacterEquipSetHost(relay, isPresetChange: false));
        Row<SC_CharacterWingState>(PacketFlow.SC_CharacterWingState);
    }
}
