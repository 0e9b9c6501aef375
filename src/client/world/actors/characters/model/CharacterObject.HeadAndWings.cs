/*
 * Decides whether the helmet or the hair is seen, and whether the wings are, from the worn items,
 * the costume, the player's switches and the state of the body. IsSwitchedOn answers for one slot;
 * the two update methods add their own conditions and apply the result. They work on objects
 * already on the model, so a build calls them after its parts are in place.
 */
using Engine;

// What is worn but not always seen: the helmet, which hides the hair, and the wings.
public sealed partial class CharacterObject
{
    private bool IsUserBot => CharacterType is CharacterTypes.UserBotNormal or CharacterTypes.UserBotElite;

    /// <summary>Shows a preview in its awakened form, which has no wings, or in its usual one.</summary>
    public void ShowTransformed(bool transformed)
    {
        if (transformed)
        {
            Frame.ChangeFromSkinnedMeshObjectToAwakenObject();
            Controllers.AnimationController.ChangeAwakenController();
        }
        else
        {
            Frame.ChangeFromAwakenObjectToSkinnedMeshObject();
            Controllers.AnimationController.InitAnimator(BaseModelObject);
        }
        Owner.FindBelow("FX_wing").ShowIf(!transformed);
    }

    public void UpdateHeadVisible(bool isPreview)
    {
        if (IsAvatar)
            return;

        var helmet = Looks.EquipPartsInfo[(int)E_CHARACTER_EQUIP_SLOT.HEAD];
        // Hair and helmet get opposite answers. A helmet without loaded objects counts as hidden,
        // or the head would be left bare.
        var showHelmet = helmet.Objects.Any() && IsSwitchedOn(E_CHARACTER_EQUIP_SLOT.HEAD, Worn.Items.IsHeadVisible);
        ShowPart(helmet, showHelmet, flash: !isPreview);
        ShowPart(Looks.HairPartsInfo, !showHelmet, flash: !isPreview);
    }

    public void UpdateWingVisible()
    {
        if (IsAvatar)
            return;

        var isFlying = Controllers?.MovingController is var moving && moving.Exists() && moving.IsFlying;
        // Flight overrides the wing switch but not the other conditions: a flying player with the
        // switch off shows the wings he wears, but not once his transformation has begun.
        var show = IsSwitchedOn(E_CHARACTER_EQUIP_SLOT.WING, Worn.Items.IsWingVisible || isFlying) && CharacterType switch
        {
            CharacterTypes.Player => !HasBegunTransformation,
            CharacterTypes.NetPlayer => !HasBegunTransformation && Configuration.ViewOtherUserWing,
            _ => true,
        };
        if (BaseModelObject.Exists() && BaseModelObject.FindBelow("FX_wing") is var back && back.Exists())
            back.Active = show;
        if (Controllers?.WingAnimationController is var wings && wings.Exists())
            wings.Init(Controllers);
        if (m_effectHelperGroup.Exists())
            m_effectHelperGroup.Append(show ? m_wingEffectHelperGroup : null, clear: true);
    }

    private static void ShowPart(CharacterPartsInfo part, bool show, bool flash)
    {
        foreach (var item in part.Objects)
        {
            // A part already in the wanted state is skipped, so repeated updates do not flash
            // again.
            if (item.Get<Visual>() is var visual && (!visual.Exists() || visual.Enabled == show))
                continue;

            visual.Enabled = show;
            if (show && flash)
                CharacterManager.EquipRimEffect(item, CharacterManager.EquipFlashSeconds);
        }
    }

    /// <summary>
    /// A costume is shown whatever the switch says; a plain item must be worn and switched on.
    /// </summary>
    private bool IsSwitchedOn(E_CHARACTER_EQUIP_SLOT slot, bool itemVisible) =>
        IsUserBot || Worn.GetShownCostume(slot.ToEquipCostumeSlotType()) is not null || (itemVisible && Worn.GetEquippedItem(slot) is not null);
}
