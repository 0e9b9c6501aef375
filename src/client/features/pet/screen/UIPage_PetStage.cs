using Engine;

/// <summary>A page with one pet on a stage. It need not be the player's.</summary>
public abstract class UIPage_PetStage : UIPage_Figure
{
    /// <summary>The pet on the stage. Only one page shows one at a time.</summary>
    public static PetObject? FieldPreviewPetObject { get; private set; }

    protected override SceneObject? Backdrop => SceneManager.instance.PrefabPetInventoryBackground;

    /// <summary>Puts a pet on the stage in place of the one there; none clears it.</summary>
    public void LoadPreviewPet(ItemDataBlock.Handle pet)
    {
        if (FieldPreviewPetObject.Exists() && pet.IsNotNull && FieldPreviewPetObject.PetIndex == pet.Index)
            return;

        UnLoadPreviewPet();
        FieldPreviewPetObject = pet.IsNull ? null : PetManager.instance.CreatePet(pet, null);
        ShowStage();
    }

    public void UnLoadPreviewPet()
    {
        if (!FieldPreviewPetObject.Exists())
            return;

        Preview.Disable();
        PetManager.instance.RemvoePet(FieldPreviewPetObject);
        FieldPreviewPetObject = null;
        ShowShadow();
    }

    protected override void LeaveStage()
    {
        UnLoadPreviewPet();
        base.LeaveStage();
    }

    protected override void OnShow()
    {
        base.OnShow();
        SetStage();
        ShowStage();
    }

    /// <summary>Without a pet the camera still looks at the backdrop.</summary>
    protected void ShowStage()
    {
        var pet = FieldPreviewPetObject;
        if (pet.Exists())
        {
            pet.Owner.LocalAngles = new(0, pet.InvenRotation, 0);
            pet.ChangeScale(true);
        }
        EnablePreviewSystem(true, UIManager.instance.GetPetInventoryStyle(pet.Exists() ? pet.PetIndex : 0), pet.Exists() ? pet.Owner : null);
        ShowShadow();
    }

    private static void ShowShadow()
    {
        if (m_PreviewBackground.Exists() && m_PreviewBackground.FindBelow("PetShadow") is var shadow && shadow.Exists())
            shadow.Active = FieldPreviewPetObject.Exists();
    }
}
