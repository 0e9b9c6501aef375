/*
 * Turns received items into a card presentation and tidies up after it. Both StartDirection
 * overloads convert their input and pass it to Start, which picks a scene, enters the stage and
 * sets the cards going. The scene calls back through OnShowUI, OnTierOpen and OnShowOpenedAllUI,
 * which control the buttons and the mileage display. OnClickClose and a confirmed BuyAgain both go
 * through End, which leaves the stage and hands over the collected items. Scenes, card texture and
 * button screen are made on first use and kept for later rounds.
 */
using Engine;
using ButtonShowMode = UI_BoxOpen.ButtonShowMode;

/// <summary>The two scenes of one kind of opening.</summary>
[Record]
public sealed class BoxOpenDirectionProtoType
{
    public BoxOpenDirection m_prefabBoxOpenDirection_1;
    public BoxOpenDirection m_prefabBoxOpenDirection_11;

    /// <summary>
    /// One item gets the single-card scene and any other count the second one; with 5 items its
    /// remaining places stay hidden.
    /// </summary>
    public BoxOpenDirection GetDirection(int itemCount) => itemCount == 1 ? m_prefabBoxOpenDirection_1 : m_prefabBoxOpenDirection_11;
}

/// <summary>
/// Shows what came out of a box as cards to be turned. The screen that needs it creates one and destroys it when it
/// closes. This part starts and ends the presentation.
/// </summary>
public sealed partial class BoxOpenDirector : Component
{
    private const string TemplatePath = "UI/Effect/Prefab/Common/BoxOpenDirector";

    /// <summary>For boxes that are no product of the shop.</summary>
    private const int PlainAnimationType = 1;

    /// <summary>The scenes made so far, by their templates.</summary>
    private readonly Dictionary<BoxOpenDirection, BoxOpenDirection> m_BoxOpenDirectionSets = [];

    /// <summary>What came out, until it is offered to the hero.</summary>
    private readonly List<InvenItemClient> m_BoughtItems = [];

    private CardRenderTexture? m_cardRenderTexture;
    private UI_BoxOpen? m_uiBoxOpen;
    private BoxOpenDirection? m_currentBoxOpenDirection;
    /// <summary>
    /// Null when the items did not come from a shop product; then the plain animation is used, and
    /// no price or mileage is shown.
    /// </summary>
    private uint? m_shopProductIndex;

    /// <summary>By animation type, from 1.</summary>
    public BoxOpenDirectionProtoType[] m_BoxOpenDirectionTypes = [];
    public CardRenderTexture m_prefabCardRenderTexture;

    /// <summary>From the reply that brings the items until the player closes the presentation. Tutorials and invitations heed it.</summary>
    public static bool IsRunning { get; set; }

    /// <summary>Also raised when there was nothing to show.</summary>
    public XAction OnClose { get; } = new();

    /// <summary>
    /// One texture is shared by all scenes of this director and filled anew for each presentation.
    /// </summary>
    public CardRenderTexture CardTexture
    {
        get
        {
            if (m_cardRenderTexture.Exists())
                return m_cardRenderTexture;

            m_cardRenderTexture = m_prefabCardRenderTexture.Owner.Copy(Owner).Get<CardRenderTexture>()!;
            m_cardRenderTexture.Initialize();
            return m_cardRenderTexture;
        }
    }

    /// <summary>
    /// Reading this creates the screen if there is none. Code that only tidies up uses the field
    /// instead, so that it does not make a screen just to hide it.
    /// </summary>
    public UI_BoxOpen UIBoxOpen
    {
        get
        {
            if (m_uiBoxOpen.Exists())
                return m_uiBoxOpen;

            m_uiBoxOpen = UIManager.instance.New<UI_BoxOpen>();
            (m_uiBoxOpen.onClickOpenAll, m_uiBoxOpen.onClickBuyAgain, m_uiBoxOpen.onClickClose) = (OpenAll, BuyAgain, OnClickClose);
            return m_uiBoxOpen;
        }
    }

    /// <summary>
    /// Looked up on each read, so it follows m_shopProductIndex when BuyAgain changes it.
    /// </summary>
    private ShopDisplayData? Product => m_shopProductIndex is { } index ? ShopDisplayDataTable.instance.GetData(index) : null;

    public static BoxOpenDirector Create() => GameResourceManager.instance.Load<SceneObject>(TemplatePath)!.Copy().Get<BoxOpenDirector>()!;

    /// <summary>
    /// Items for which no client item can be made are dropped, so the result may be shorter than
    /// the input.
    /// </summary>
    public static List<InvenItemClient> CreateClientItems(IEnumerable<InvenItem> items) =>
        [.. items.Select(static item => InvenItemClient.Create(item)).OfType<InvenItemClient>()];

    /// <summary>
    /// Rewards that yield no item are dropped as well, which moves later cards forward by one
    /// place.
    /// </summary>
    public static List<InvenItemClient> CreateCardClientItems(Reward[] rewards) =>
    [
        .. rewards.Select(static reward => RewardItem.CreateRewardItem(reward, CharacterManager.instance.SelectedCharacterIndex.Value)?.invenItemClient)
            .OfType<InvenItemClient>(),
    ];

    /// <summary>
    /// Each received item is its own card here, so one list serves for both.
    /// </summary>
    public void StartDirection(uint? productIndex, InvenItem[] items)
    {
        var received = CreateClientItems(items);
        Start(productIndex, received, received);
    }

    /// <param name="rewards">One for each card; the items are what the bag holds now, stacks merged.</param>
    public void StartDirection(uint? productIndex, RewardInvenItem[] items, Reward[] rewards)
    {
        var (received, cards) = (CreateClientItems(items.Select(static item => item.invenItem)), CreateCardClientItems(rewards));
        // Pairs cards and items by position and ends with the shorter list. Only weapons and
        // accessories take over the option index of their item.
        foreach (var (card, item) in cards.Zip(received))
        {
            if (card.itemData.SubType.IsAccessory() || card.itemData.SubType.IsWeapon())
                card.SetAttributeIndex(item.AttributeOptionIndex);
        }
        Start(productIndex, received, cards);
    }

    /// <summary>Null for a type that there is not.</summary>
    public BoxOpenDirection? GetBoxOpenDirection(int animationType, int itemCount)
    {
        // Types count from 1, so type 1 reads entry 0, while type 0 or one past the end finds
        // nothing and gives null.
        if (m_BoxOpenDirectionTypes.ElementAtOrDefault(animationType - 1) is not { } type)
            return null;

        var template = type.GetDirection(itemCount);
        // A scene is wired up only when it is made. Adding the handlers again on each use would
        // make them run several times per event.
        if (m_BoxOpenDirectionSets.TryGetValue(template, out var scene))
            return scene;

        scene = m_BoxOpenDirectionSets[template] = template.Owner.Copy(Owner).Get<BoxOpenDirection>()!;
        scene.Initialize(CardTexture);
        scene.OnShowUI.Add(OnShowUI);
        scene.OnShowOpenedAllUI.Add(OnShowOpenedAllUI);
        scene.onTierOpen = OnTierOpen;
        return scene;
    }

    public void OpenAll()
    {
        if (m_currentBoxOpenDirection.Exists())
            m_currentBoxOpenDirection.OpenAll();
    }

    public void OnShowUI()
    {
        // Start hid the screen; it returns only now that the cards can be turned.
        UIBoxOpen.ShowIf(true);
        UIBoxOpen.ShowButtons(ButtonShowMode.ShowOpenAllButton);
    }

    public void OnShowOpenedAllUI()
    {
        // Closing is offered first, so the player has a way out even if there is no product and
        // the method returns below.
        UIBoxOpen.ShowButtons(ButtonShowMode.ShowCloseOnly);
        if (Product is not { } product)
        {
            CrashReporter.instance.Log("BoxOpenDirector.OnShowOpenedAllUI 1");
            return;
        }

        if (CanBuyAgain(product))
        {
            UIBoxOpen.ShowButtons(ButtonShowMode.ShowTryAgainAndClose);
            UIBoxOpen.SetPrice(product.ProductData!.PriceInfo);
        }
        UIBoxOpen.ShowMileageInfo(product, isTierGet: false);
        CrashReporter.instance.Log("BoxOpenDirector.OnShowOpenedAllUI 2");
    }

    public void OnTierOpen()
    {
        if (Product is { } product)
            UIBoxOpen.ShowMileageInfo(product, isTierGet: true);
    }

    /// <summary>The shop does the buying; its reply starts the next presentation.</summary>
    public void BuyAgain()
    {
        if (Product is not { } product)
            return;

        // When this purchase completes the mileage and the linked product exists, the popup offers
        // that product instead, and Product refers to it from here on.
        if (product.MileageIndex > 0 && UI_BoxOpen.CompletesMileage(product, product.MileageIndex)
            && ShopDisplayDataTable.instance.GetData(product.ToggleMileageProduct) is not null)
            m_shopProductIndex = product.ToggleMileageProduct;

        var popup = UIManager.instance.Open<UI_Purchase_Popup>();
        popup.UpdateView(m_shopProductIndex!.Value, 1, null);
        popup.OnClosed += OnClosed;

        void OnClosed(DialogResults result)
        {
            // The handler takes itself off, so it answers for this one purchase and not for later
            // uses of the popup.
            popup.OnClosed -= OnClosed;
            // The director may have been destroyed while the popup was open, in which case there
            // is nothing left to end.
            if (result != DialogResults.Ok || !this.Exists())
                return;

            CrashReporter.instance.Log("BoxOpenDirector.BuyAgain");
            // Everything comes back, as the purchase may yet fail.
            End();
        }
    }

    /// <summary>
    /// Also called by Start when there is nothing to show; LeaveStage then returns at once if the
    /// stage was never entered. IsRunning is cleared before OnClose is raised, so its listeners
    /// already see the presentation as over.
    /// </summary>
    public void OnClickClose()
    {
        End();
        IsRunning = false;
        OnClose.DoEach();
        ShopManager.instance.RestoreQuest();
        if (PacketFlow.TryGetScreen<UI_Shop>(out var shop) && shop.Get(ShopDisplayTypes.Omake) is UI_Shop_Omake bonus)
            bonus.ShowAchieveReward();
    }

    protected override void WhenDestroyed()
    {
        IsRunning = false;
        // Bringing the screen back needs both managers, which may already be gone when the game
        // shuts down.
        if (!UIManager.instance.Exists() || !InputManager.instance.Exists())
            return;

        // Reached when the owner is destroyed in mid-presentation. The screen and quest are
        // restored, but End is not called, so the items are not offered and OnClose is not raised.
        if (onStage == this)
        {
            LeaveStage();
            ShopManager.instance.RestoreQuest();
        }
        if (m_uiBoxOpen.Exists())
            m_uiBoxOpen.Close();
    }

    private void End()
    {
        LeaveStage();
        // Passes a copy, because the list itself is emptied on the next line.
        if (m_BoughtItems.Count > 0)
            EquipDirectlyManager.instance.OnItemReceived(EquipDirectlyManager.RewardType.Field, [.. m_BoughtItems]);
        m_BoughtItems.Clear();
    }

    /// <summary>
    /// Without ProductData the comparison with null is false, so a true result also guarantees the
    /// ProductData that OnShowOpenedAllUI reads for the price.
    /// </summary>
    private static bool CanBuyAgain(ShopDisplayData product) =>
        product.ToggleProduct == 0 && product.ProductData?.CondMileageIndex < 1
        && ShopManager.instance.IsPurchasableTime(NetworkManager.ServerNow, product.ProductIndex);

    private void Start(uint? productIndex, List<InvenItemClient> received, List<InvenItemClient> cards)
    {
        CrashReporter.instance.Log(received.Count == 0 ? "BoxOpenDirector.StartDirection 1" : "BoxOpenDirector.StartDirection 2");
        m_shopProductIndex = productIndex;
        // Stored before a scene is looked for, so that items without a scene or cards are still
        // offered to the hero through OnClickClose and End.
        m_BoughtItems.AddRange(received);
        // The larger count decides the scene, since merged stacks can leave fewer items than
        // cards: 1 item with 11 cards needs the scene for many.
        var count = Math.Max(received.Count, cards.Count);
        var scene = received.Count == 0 || cards.Count == 0 ? null : GetBoxOpenDirection(Product?.AnimationType ?? PlainAnimationType, count);
        if (!scene.Exists())
        {
            OnClickClose();
            return;
        }

        CrashReporter.instance.Log($"BoxOpenDirector.StartDirection 3 : {productIndex}");
        IsRunning = true;
        EnterStage();
        UIBoxOpen.ShowIf(false);
        UIBoxOpen.m_Name.Text = cards is [var only] ? only.Name : "";
        // The texture and the scene get the same list, because InitCards points the card at each
        // place to the cell with the same index.
        CardTexture.UpdateView(cards);
        // Hides the previous scene before the new one starts. It may be the same object, and
        // StartDirection switches it on again, so the reverse order would leave it hidden.
        m_currentBoxOpenDirection.ShowIf(false);
        m_currentBoxOpenDirection = scene;
        scene.StartDirection(cards);
        ShopManager.instance.StopQuestAndAutoBattle();
    }
}
