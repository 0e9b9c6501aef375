namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void AwakeningRows()
    {
        Row<SC_CharacterAwake>(PacketFlow_Awaken.SC_CharacterAwake);
        Row<SC_CharacterAwakeNotify>(PacketFlow_Awaken.SC_CharacterAwakeNotify);
        Row<SC_CharacterJobChange>(PacketFlow_Awaken.SC_CharacterJobChange);
        Row<SC_CharacterJobChangeNotify>(PacketFlow_Awaken.SC_CharacterJobChangeNotify);
        Row<SC_AwakenTransformationEnd>(PacketFlow_Awaken.SC_AwakenTransformationEnd);
    }
}
