/*
 * Hosts the pet inventory as a page and gives it the stage. OnOpen only starts the load;
 * OnLoadComplete then does the base opening, keeps the panel and initialises it. Until that has
 * happened the page answers as if the plain inventory were shown, and going back leaves it at
 * once.
 */
using Engine;

/// <summary>The player's pets, with the chosen one on a stage.</summary>
public sealed class UIPage_Pet : UIPage_PetStage
{
    private UI_PetInventory? m_UIPetInventory;

    /// <summary>A result is being shown; the page cannot be left meanwhile.</summary>
    public bool IsPlayingGrowUpDirection => m_UIPetInventory.Exists() && m_UIPetInventory.IsPlayingGrowUpDirection;

    private ePetPage CurPage => m_UIPetInventory.Exists() ? m_UIPetInventory.CurPage : ePetPage.ePetInventory;

    public override TextEnum GetTitleTextKey() => CurPage switch
    {
        ePetPage.ePetInventory => TextEnum.UI_PET_1,
        ePetPage.ePetEquipDevelopment => TextEnum.UI_PET_EQUIP_5,
        _ => TextEnum.UI_PET_2,
    };

    protected override TextEnum GetPrevTitleTextKey() => CurPage == ePetPage.ePetInventory ? base.GetPrevTitleTextKey() : TextEnum.UI_PET_1;

    /// <summary>Leaves growing first, and then the page.</summary>
    public void HandlePrevEvent()
    {
        if (!m_UIPetInventory.Exists() || !m_UIPetInventory.LeaveGrowing())
            m_parent.BackTo();
    }

    protected override void OnOpen()
    {
        LoadUILocked<UI_PetInventory>(ScreenLockKeys.LOAD_PETINVENTORY_WAIT, OnLoadComplete);
        OnPrevEvent = HandlePrevEvent;
    }

    protected override void OnShow()
    {
        base.OnShow();
        // The page may be shown before its panel is loaded.
        if (m_UIPetInventory.Exists())
            m_UIPetInventory.UpdateInventory();
    }

    protected override void OnClose()
    {
        base.OnClose();
        // This popup only hides itself when the player closes it, so the page has to delete it.
        UIManager.instance.Delete<UI_PetStateInfo>();
        m_UIPetInventory = null;
    }

    private void OnLoadComplete(string path, UIBase screen)
    {
        base.OnOpen();
        m_UIPetInventory = (UI_PetInventory)screen;
        SetStage();
        ShowStage();
        // Initialize calls back into this page for the title and the pet on the stage, so the
        // field and the stage must be ready before it.
        m_UIPetInventory.Initialize(this);
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterPet);
    }
}
