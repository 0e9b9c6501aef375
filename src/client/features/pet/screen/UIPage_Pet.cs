using Engine;

/// <summary>The player's pets, with the chosen one on a stage.</summary>
public sealed class UIPage_Pet : UIPage_Figure
{
    private UI_PetInventory? m_UIPetInventory;

    /// <summary>The pet on the stage.</summary>
    public static PetObject? FieldPreviewPetObject { get; private set; }

    /// <summary>A result is being shown; the page cannot be left meanwhile.</summary>
    public bool IsPlayingGrowUpDirection => m_UIPetInventory.Exists() && m_UIPetInventory.IsPlayingGrowUpDirection;

    public override TextEnum GetTitleTextKey() => TextEnum.UI_PET_1;

    /// <summary>Leaves growing first, and then the page.</summary>
    public void HandlePrevEvent()
    {
        if (!m_UIPetInventory.Exists() || !m_UIPetInventory.LeaveGrowing())
            m_parent.BackTo();
    }

    /// <summary>Puts a pet on the stage in place of the one there; none clears it.</summary>
    public void LoadPreviewPet(InvenItemClient? pet)
    {
        if (FieldPreviewPetObject.Exists() && FieldPreviewPetObject.PetIndex == pet?.itemData.Index)
            return;

        UnLoadPreviewPet();
        FieldPreviewPetObject = pet is null ? null : PetManager.instance.CreatePet(pet.itemData, null);
        ShowStage();
    }

    public void UnLoadPreviewPet()
    {
        if (!FieldPreviewPetObject.Exists())
            return;

        Preview.Disable();
        PetManager.instance.RemvoePet(FieldPreviewPetObject);
        FieldPreviewPetObject = null;
    }

    protected override void OnOpen()
    {
        UI_ScreenLock.Lock(ScreenLockKeys.LOAD_PETINVENTORY_WAIT);
        LoadUIAsync<UI_PetInventory>(OnLoadComplete);
        OnPrevEvent = HandlePrevEvent;
    }

    protected override void OnShow()
    {
        base.OnShow();
        SetStage();
        ShowStage();
        if (m_UIPetInventory.Exists())
            LoadPreviewPet(m_UIPetInventory.SelectedPet);
    }

    protected override void OnClose()
    {
        UI_ScreenLock.Unlock(ScreenLockKeys.LOAD_PETINVENTORY_WAIT);
        base.OnClose();
        m_UIPetInventory = null;
    }

    protected override void LeaveStage()
    {
        UnLoadPreviewPet();
        base.LeaveStage();
    }

    /// <summary>Without a pet the camera still looks at the backdrop.</summary>
    private void ShowStage()
    {
        var pet = FieldPreviewPetObject;
        if (pet.Exists())
        {
            pet.Owner.LocalAngles = new(0, pet.InvenRotation, 0);
            pet.ChangeScale(true);
        }
        EnablePreviewSystem(true, UIManager.instance.GetPetInventoryStyle(pet.Exists() ? pet.PetIndex : 0), pet.Exists() ? pet.Owner : null);
    }

    private void OnLoadComplete(string path, UIBase screen)
    {
        base.OnOpen();
        m_UIPetInventory = (UI_PetInventory)screen;
        SetStage();
        ShowStage();
        m_UIPetInventory.Initialize(this);
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterPet);
        UI_ScreenLock.Unlock(ScreenLockKeys.LOAD_PETINVENTORY_WAIT);
    }
}
