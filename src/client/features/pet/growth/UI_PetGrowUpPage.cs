using Engine;

/// <summary>The ways to grow the chosen pet. One of them is shown at a time.</summary>
public sealed class UI_PetGrowUpPage : BComponent
{
    private UI_PetGrowUpBase? m_Panel;

    /// <summary>Off while a result is shown.</summary>
    public Group m_CanvasGroup;
    public UI_Tab m_Tab;

    /// <summary>In the order of the tabs, and of <see cref="ePetPage"/>.</summary>
    public UI_PetGrowUpBase[] m_Pages = [];

    public void Show(ePetPage page)
    {
        m_Panel = m_Pages.ElementAtOrDefault((int)page - 1);
        SetActiveObject(m_Panel.Exists());
        m_Tab.SelectedIndex = (int)page - 1;
        foreach (var panel in m_Pages)
            panel.SetActiveObject(panel == m_Panel);
    }

    public void UpdateView()
    {
        if (m_Panel.Exists())
            m_Panel.UpdateView();
    }

    public void OnSelectedPet()
    {
        if (m_Panel.Exists())
            m_Panel.OnSelectedPet();
    }

    public void OnSelectedMaterial(InvenItemClient item)
    {
        if (m_Panel.Exists())
            m_Panel.OnSelectedMaterial(item);
    }

    /// <summary>What was chosen for it is gone.</summary>
    public void OnPetGrown()
    {
        if (m_Panel.Exists())
            m_Panel.OnPetGrown();
    }

    /// <summary>For a player who has chosen none of his pets.</summary>
    public TextEnum GetGuide(IEnumerable<InvenItemClient> pets) => !m_Panel.Exists() || pets.Any(m_Panel.IsListed) ? TextEnum.UI_PET_21 : m_Panel.NoPetGuide;

    /// <summary>Whether the bag offers an item now.</summary>
    public bool IsListed(InvenItemClient item) => !m_Panel.Exists() || m_Panel.IsListed(item);

    protected override void WhenCreated() => m_Tab.OnSelectedIndexChanged.Add(index => OnClickTab((ePetPage)(index + 1)));

    /// <summary>What suits one way need not suit another, so the player chooses anew.</summary>
    private void OnClickTab(ePetPage page)
    {
        var window = Owner.GetAbove<UI_PetInventory>()!;
        if (window.CurPage == page)
            return;

        window.SelectPet(null);
        window.SwitchPage(page);
    }
}

/// <summary>One way to grow a pet: what it brings, what it takes, and the button.</summary>
public abstract class UI_PetGrowUpBase : BComponent
{
    internal static readonly Color LackingColor = Color.FromRgb(0xFF2626);

    private UI_PetInventory? m_window;
    private long m_cost;

    public SceneObject m_Info;
    public Label m_CostText;
    public Button m_SubmitButton;

    protected UI_PetInventory Window => m_window.Exists() ? m_window : m_window = Owner.GetAbove<UI_PetInventory>()!;
    protected InvenItemClient? SelectedPet => Window.SelectedPet;

    protected static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;
    protected static long Gold => UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.COIN);

    /// <summary>While none of the player's pets can grow in this way.</summary>
    public abstract TextEnum NoPetGuide { get; }

    public abstract bool IsListed(InvenItemClient item);

    public virtual void OnSelectedPet() { }

    public virtual void OnSelectedMaterial(InvenItemClient item) { }

    public virtual void OnPetGrown() { }

    /// <summary>While a result is shown, the panel stays as it was when the player pressed its button.</summary>
    public void UpdateView()
    {
        if (Window.IsPlayingGrowUpDirection)
            return;

        m_Info.Active = Window.ShownPet is not null;
        if (Window.ShownPet is { } pet)
            ShowPet(pet);
    }

    public void OnClickSubmit()
    {
        if (Window.IsPlayingGrowUpDirection || SelectedPet is not { } pet)
            return;

        if (Gold < m_cost)
            ShopManager.instance.ShowBuyCoin();
        else
            Submit(pet);
    }

    protected abstract void ShowPet(InvenItemClient pet);

    protected abstract void Submit(InvenItemClient pet);

    /// <param name="isPossible">But for what the player lacks, which a press on the button tells him.</param>
    protected void ShowCost(long gold, bool isPossible)
    {
        m_cost = gold;
        ItemLooks.SetText(m_CostText, StringUtil.StringThousandsSeperate(gold), Gold < gold ? LackingColor : isPossible ? Color.White : Color.FromRgb(0x828282));
        m_SubmitButton.Interactable = isPossible;
        ShowAffordable(m_SubmitButton, Gold >= gold);
    }

    /// <summary>A button that the player lacks the gold for is grey, but still tells him why.</summary>
    internal static void ShowAffordable(Button button, bool isAffordable) =>
        ItemLooks.SetSprite(button.Owner.Get<Image>()!, isAffordable ? "Button_Main" : "Button_Main_Disabled");
}
