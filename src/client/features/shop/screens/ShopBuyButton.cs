/*
 * Chooses how a shop product's buy button looks. Show picks one case from the row, its product and
 * the caller's verdict on whether it can be bought; that case switches on one mount through
 * Activate and then fills its labels. The mounts share BaseButtonImage, whose picture ShowFree
 * replaces, so Show puts the button's own picture back first.
 */
using Engine;

/// <summary>A product's buy button. It shows one of four mounts: a price, a reduced price, a costume's price, or words.</summary>
[Record]
public sealed class ShopBuyButton
{
    private const string FREE_BUTTON_SPRITE_NAME = "Bt_BaseAccept";

    private static readonly Color Unavailable = new(1, 0, 0);

    /// <summary>
    /// The picture that the button had at the first Show, kept because ShowFree overwrites it.
    /// </summary>
    private Sprite? m_ownPicture;

    public Image BaseButtonImage;
    public NormalButtonInfo NormalButton = new();
    public TextButtonInfo TextButton = new();
    public DiscountButtonInfo DiscountButton = new();
    public CostumeButtonInfo CostumeButton = new();

    public void ActivateNormalMount() => Activate(NormalButton.MountObject);

    public void ActivateTextMount() => Activate(TextButton.MountObject);

    public void ActivateSaleMount() => Activate(DiscountButton.MountObject);

    public void ActivateCostumeMount() => Activate(CostumeButton.MountObject);

    /// <summary>
    /// A row without a product leaves the button as it was. UI_ShopDisplaySlotBase calls this on
    /// each update of its slot, so it must undo what an earlier row left behind.
    /// </summary>
    public void Show(ShopDisplayData row, bool isPurchasable)
    {
        if (row.ProductData is not { PriceInfo: var price } product)
            return;

        // The first call stores the picture, later calls restore it. Without this a slot that once
        // showed a free product would keep the free picture for the next one.
        BaseButtonImage.Sprite = m_ownPicture ??= BaseButtonImage.Sprite;
        // The first match wins. A costume shows its price even when it cannot be bought, and a
        // price of 0 counts as free even under the Sale tag. For a missing streak the count is
        // added to the text key, so a limit of 3 takes the key three after Message158; those keys
        // must stay consecutive.
        if (ShopManager.IsCostume(row))
            ShowCostume(price);
        else if (!isPurchasable)
            ShowStatus(TextEnum.UI_ShopDisplaySlotBase_100462, Unavailable);
        else if (!ShopManager.HasStreakFor(product))
            ShowStatus(TextEnum.Siege_OutGame_Message158 + product.SiegeLimitStreakWinCount, Unavailable);
        else if (price.Price == 0)
            ShowFree();
        else if (row.Tag == ShopTag.Sale)
            ShowSale(price, row.OriginalPrice);
        else
            ShowNormal(price);
    }

    private static void Write(PriceInformation price, UI_CurrencyIcon icon, Label amount) =>
        (icon.PriceInfo, amount.Text) = (price, StringUtil.StringThousandsSeperate(price.Price));

    private void ShowNormal(PriceInformation price)
    {
        ActivateNormalMount();
        Write(price, NormalButton.CurrencyIcon, NormalButton.PriceText);
    }

    /// <summary>
    /// The reduced amount comes from the product's price, the original one from the display row.
    /// </summary>
    private void ShowSale(PriceInformation price, int originalPrice)
    {
        ActivateSaleMount();
        Write(price, DiscountButton.CurrencyIcon, DiscountButton.PriceSaleText);
        DiscountButton.PriceOriginalText.Text = StringUtil.StringThousandsSeperate(originalPrice);
    }

    private void ShowCostume(PriceInformation price)
    {
        ActivateCostumeMount();
        Write(price, CostumeButton.CurrencyIcon, CostumeButton.PriceText);
        CostumeButton.CurrencyObject.Active = true;
        CostumeButton.StatusText.ShowIf(false);
    }

    private void ShowFree()
    {
        ShowStatus(TextEnum.UI_ShopDisplaySlotBase_100463, Color.White);
        // Must come after Show has restored the button's own picture, or it would be undone.
        ItemLooks.SetSprite(BaseButtonImage, FREE_BUTTON_SPRITE_NAME);
    }

    private void ShowStatus(TextEnum text, Color color)
    {
        ActivateTextMount();
        (TextButton.StatusText.Text, TextButton.StatusText.Color) = (text.Text(), color);
    }

    /// <summary>
    /// Switches the other mounts off in the same pass. A new mount has to be added to this list, or
    /// it would stay visible beside the others.
    /// </summary>
    private void Activate(SceneObject shown)
    {
        foreach (var mount in (ReadOnlySpan<SceneObject>)[NormalButton.MountObject, TextButton.MountObject, DiscountButton.MountObject, CostumeButton.MountObject])
            mount.Active = mount == shown;
    }

    [Record]
    public sealed class NormalButtonInfo
    {
        public SceneObject MountObject;
        public UI_CurrencyIcon CurrencyIcon;
        public Label PriceText;
    }

    [Record]
    public sealed class TextButtonInfo
    {
        public SceneObject MountObject;
        public Label StatusText;
    }

    [Record]
    public sealed class DiscountButtonInfo
    {
        public SceneObject MountObject;
        public UI_CurrencyIcon CurrencyIcon;
        public Label PriceOriginalText, PriceSaleText;
    }

    [Record]
    public sealed class CostumeButtonInfo
    {
        public SceneObject MountObject, CurrencyObject;
        [Optional] public Label? StatusText;
        public UI_CurrencyIcon CurrencyIcon;
        public Label PriceText;
    }
}
