/*
 * Ties the server's skill messages to the static methods that take them: skill points and skill
 * options go to PacketFlow, specialize messages to PacketFlow_Specialize. The type argument of a
 * row must match the parameter of its handler.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void SkillRows()
    {
        Row<SC_CharacterSkillPointBuy>(PacketFlow.SC_CharacterSkillPointBuy);
        Row<SC_SkillOptionInit>(PacketFlow.SC_SkillOptionInit);
        Row<SC_SkillOptionOpen>(PacketFlow.SC_SkillOptionOpen);
        Row<SC_SkillOptionReset>(PacketFlow.SC_SkillOptionReset);
        Row<SC_SkillOptionSpecializeGrowUp>(PacketFlow.SC_SkillOptionSpecializeGrowUp);
        Row<SC_SkillOptionSpecializeChange>(PacketFlow.SC_SkillOptionSpecializeChange);
        Row<SC_SpecializeList>(PacketFlow_Specialize.Recv_SC_SpecializeList);
        Row<SC_SpecializeReinforce>(PacketFlow_Specialize.Recv_SC_SpecializeReinforce);
        Row<SC_SpecializeReinforceReset>(PacketFlow_Specialize.Recv_SC_SpecializeReinforceReset);
    }
}
