/*
 * Keeps, for one part of a character, its root bone, its attach target and the object its meshes
 * hang from. Beside these fields stands one table shared by all holders, which leads from a model
 * node's name to an attach point. The table is built once, when the type is first initialised, and
 * is read-only to callers. Lookups are case-sensitive and the keys are in lower case, so a node's
 * name has to be lowered before it is looked up.
 */
using Engine;

/// <summary>Marks a part of a character, such as a weapon or a hair style, and says where it is worn.</summary>
[Addition]
public sealed class StringHolder : Component
{
    /// <summary>Nodes of models at which effects can be placed, in lower case.</summary>
    public static readonly IReadOnlyDictionary<string, EffectAttachTypes> BoneNameToAttachTypes = NameAttachPoints();

    public string rootBone = "";
    public EffectAttachTypes AttachTarget;

    /// <summary>The part's meshes lie below it.</summary>
    [Optional] public SceneObject? ChildMeshRoot;

    private static Dictionary<string, EffectAttachTypes> NameAttachPoints()
    {
        // The indexer form lets a repeated key silently replace the earlier one, whereas Add in
        // the loop below throws, which would make the type's initialisation fail.
        var names = new Dictionary<string, EffectAttachTypes>
        {
            ["fx_hit"] = EffectAttachTypes.UserHit,
            ["fx_top"] = EffectAttachTypes.Top,
            ["fx_wpn_r"] = EffectAttachTypes.WeaponR,
            ["fx_wpn_l"] = EffectAttachTypes.WeaponL,
            ["fx_middle"] = EffectAttachTypes.Middle,
            ["fx_wing"] = EffectAttachTypes.Wing,
            ["wing_root"] = EffectAttachTypes.WingRoot,
            ["fx_l_hand"] = EffectAttachTypes.FxLHand,
            ["fx_r_hand"] = EffectAttachTypes.FxRHand,
            ["fx_wpn_l_acc"] = EffectAttachTypes.WeaponLAcc,
            ["fx_wpn_r_acc"] = EffectAttachTypes.WeaponRAcc,
            ["bip001 pelvis"] = EffectAttachTypes.Bip001Pelvis,
            ["bip001 l forearm"] = EffectAttachTypes.Bip001LForearm,
            ["bip001 r forearm"] = EffectAttachTypes.Bip001RForearm,
            ["bip001 l calf"] = EffectAttachTypes.Bip001LCalf,
            ["bip001 r calf"] = EffectAttachTypes.Bip001RCalf,
            ["bip001 l upperarm"] = EffectAttachTypes.Bip001LUpperArm,
            ["bip001 r upperarm"] = EffectAttachTypes.Bip001RUpperArm,
            ["bip001 l thigh"] = EffectAttachTypes.Bip001LThigh,
            ["bip001 r thigh"] = EffectAttachTypes.Bip001RThigh,
            ["bip001 neck"] = EffectAttachTypes.Bip001Neck,
            ["bip001 head"] = EffectAttachTypes.Bip001Head,
            ["bip001 spine"] = EffectAttachTypes.Bip001Spine,
            ["bip001 spine2"] = EffectAttachTypes.Bip001Spine2,
            ["bip001 l hand"] = EffectAttachTypes.Bip001LHand,
            ["bip001 r hand"] = EffectAttachTypes.Bip001RHand,
            ["bip001 l foot"] = EffectAttachTypes.Bip001LFoot,
            ["bip001 r foot"] = EffectAttachTypes.Bip001RFoot,
        };
        // Numbered nodes count from 1 and are padded to three digits, while the offset counts from
        // 0: i = 0 pairs fx_001 with FX_001, and i = 9 pairs fx_010 with FX_001 + 9. This holds
        // only while each of the three enum runs has ten consecutive values in this order.
        for (var i = 0; i < 10; i++)
        {
            names.Add($"fx_{i + 1:000}", EffectAttachTypes.FX_001 + i);
            names.Add($"fx_wing_{i + 1:000}", EffectAttachTypes.Wing001 + i);
            names.Add($"fx_trans_{i + 1:000}", EffectAttachTypes.Trans001 + i);
        }
        return names;
    }
}
