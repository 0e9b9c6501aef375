/*
 * Ties each incoming message about presets, skill presets and specialized skills to the method
 * that handles it.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void PresetRows()
    {
        Row<SC_CharacterChangePresetIndex>(PacketFlow_Preset.Recv_SC_CharacterChangePresetIndex);
        Row<SC_CharacterChangePresetIndexHost>(PacketFlow_Preset.Recv_SC_CharacterChangePresetIndexHost);
        Row<SC_CharacterChangePresetGroupIndex>(PacketFlow_Preset.Recv_SC_CharacterChangePresetGroupIndex);
        Row<SC_CharacterPresetInfo>(PacketFlow_Preset.Recv_SC_CharacterPresetInfo);
        Row<SC_CharacterDressAllInfo>(PacketFlow_Preset.Recv_SC_CharacterDressAllInfo);
        Row<SC_ShopBuyCharPresetSlot>(PacketFlow_Preset.Recv_SC_ShopBuyCharPresetSlot);
        // These four need lambdas because their handlers take a second parameter, which a method
        // group can't fill from its default. They pass false since the message stands alone;
        // Recv_SC_CharacterChangePresetIndexHost calls the two host handlers with true, as parts
        // of a whole preset change.
        Row<SC_CharacterSetSkillPreset>(reply => PacketFlow.SC_CharacterSkillPreset(reply, isPresetChange: false));
        Row<SC_CharacterSetSkillPresetHost>(relay => PacketFlow.SC_CharacterSetSkillPresetHost(relay, isPresetChange: false));
        Row<SC_SpecializeActive>(reply => PacketFlow_Specialize.Recv_SC_SpecializeActive(reply, isPresetChange: false));
        Row<SC_SpecializeActiveHost>(relay => PacketFlow_Specialize.Recv_SC_SpecializeActiveHost(relay, isPresetChange: false));
        Row<SC_SkillSlotCooldownServeTime>(PacketFlow_Specialize.Recv_SC_SkillSlotCooldownServeTime);
    }
}
