namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void PetRows()
    {
        Row<SC_CharacterPetWalkIngSet>(reply => PacketFlow_Item.SC_CharacterPetWalkIngSet(reply, isPresetChange: false));
        Row<SC_CharacterPetWalkIngSetHost>(relay => PacketFlow_Item.SC_CharacterPetWalkIngSetHost(relay, isPresetChange: false));
        Row<SC_PetGrowLv>(PacketFlow_Item.SC_PetGrowLv);
        Row<SC_PetSetCollectionInfo>(PacketFlow_Item.SC_PetSetCollectionInfo);
        Row<SC_PetSetInfo>(PacketFlow_Item.SC_PetSetInfo);
        Row<SC_SelectPetSetType>(PacketFlow_Item.SC_SelectPetSetType);
        Row<SC_PetEquipSet>(PacketFlow_Item.SC_PetEquipSet);
        Row<SC_PetEquipInfoList>(PacketFlow_Item.SC_PetEquipInfoList);
    }
}
