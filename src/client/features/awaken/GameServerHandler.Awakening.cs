/*
 * Ties the awakening, job change and transformation messages from the server to their handlers in
 * PacketFlow_Awaken. Each row pairs a message type with the one method that receives it.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    /// <summary>
    /// The attribute marks the method as a source of rows. A new awakening message needs its row
    /// here and a handler that takes that same type. Where type and handler share a name, the type
    /// argument means the message and the argument in brackets the method.
    /// </summary>
    [PacketRows]
    private void AwakeningRows()
    {
        Row<SC_CharacterAwake>(PacketFlow_Awaken.Recv_SC_CharacterAwake);
        Row<SC_CharacterAwakeNotify>(PacketFlow_Awaken.Recv_SC_CharacterAwakeNotify);
        Row<SC_CharacterJobChange>(PacketFlow_Awaken.SC_CharacterJobChange);
        Row<SC_CharacterJobChangeNotify>(PacketFlow_Awaken.SC_CharacterJobChangeNotify);
        Row<SC_AwakenTransformationRequest>(PacketFlow_Awaken.SC_AwakenTransformationRequest);
        Row<SC_AwakenTransformationChanging>(PacketFlow_Awaken.SC_AwakenTransformationChanging);
        Row<SC_AwakenTransformationBegin>(PacketFlow_Awaken.SC_AwakenTransformationBegin);
        Row<SC_AwakenTransformationBeginHost>(PacketFlow_Awaken.SC_AwakenTransformationBeginHost);
        Row<SC_AwakenTransformationEnd>(PacketFlow_Awaken.SC_AwakenTransformationEnd);
        Row<SC_AwakenTransformationEndHost>(PacketFlow_Awaken.SC_AwakenTransformationEndHost);
        Row<SC_AwakenTransformationBurningTimeEnd>(PacketFlow_Awaken.SC_AwakenTransformationBurningTimeEnd);
        Row<SC_AwakenTransformationState>(PacketFlow_Awaken.SC_AwakenTransformationState);
        Row<SC_AwakenTransformationGauge>(PacketFlow_Awaken.SC_AwakenTransformationGauge);
    }
}
