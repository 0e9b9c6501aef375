/*
 * Chooses and supplies the card element for each item when a reveal starts. InitCards gives the
 * item at each index to the place at that index, works out its true and displayed ranks, and
 * starts its timed appearance. A place keeps its element if both ranks still fit; otherwise the
 * old one goes to a pool, which is searched by displayed rank before a template is copied.
 */
using System.Collections;
using Engine;

// Which look a card gets. It has a rank from 0 to 3, and may pretend to have another until it is turned.
public sealed partial class BoxOpenDirection
{
    private const int RareMoonstone = 2;

    private readonly List<BoxOpenCardElement> m_cardElementPool = [];

    public SceneObject m_cardPoolTransform;
    public BoxOpenCardElement m_cardElement1_4, m_cardElement5, m_cardElement6, m_cardElementTier;
    public SceneObject m_treacheryEffect5, m_treacheryEffect6, m_treacheryEffectTier;

    /// <summary>Grades 4, 5 and 6 are the ranks 1, 2 and 3.</summary>
    public static int GetCardType(int grade) => Math.Clamp(grade - 3, 0, BoxOpenCardElement.TopRank);

    public BoxOpenCardElement GetBoxOpenCardElementProto(int displayCardType) => displayCardType switch
    {
        1 => m_cardElement5,
        2 => m_cardElement6,
        3 => m_cardElementTier,
        _ => m_cardElement1_4,
    };

    public void InitCards(IReadOnlyList<InvenItemClient> items)
    {
        // With three items, places 0 to 2 are filled, and the others stay hidden and unused. Items
        // beyond the last place get no card.
        foreach (var (place, card) in m_cards.Index())
        {
            card.Initialize();
            card.m_cardTransform.Active = false;
            if (items.ElementAtOrDefault(place) is not { } item)
                continue;

            card.IsNoUse = false;
            var isTier = item.itemData.Tier > 0;
            if (item.itemData.Type == E_ITEM_TYPE.MOONSTONE)
                SetMoonstoneCardElement(card, item.itemData.Rarity, isTier);
            else
                SetCardElement(card, item.grade, isTier);
            // Comes after the element is chosen, as a swapped element would not have the texture.
            // The picture stays off until CoShow switches it on.
            card.SetBackTexture(m_cardTexture.CardTexture, place);
            card.SetActiveBack(false);
            StartRoutine(CoShowCard(card));
        }
    }

    public void SetCardElement(BoxOpenCard card, int grade, bool isTier) =>
        SetCardElement(card, GetCardType(grade), GachaDisplayRuleDataTable.instance.GetGachaCardBack(grade), isTier);

    public void SetMoonstoneCardElement(BoxOpenCard card, int rarity, bool isTier)
    {
        // A tier item gets rank 3 whatever its rarity; otherwise rarity 2 gives rank 2 and rarity
        // 1 gives rank 0. The rank is passed twice, so moonstones never pretend.
        var rank = isTier ? BoxOpenCardElement.TopRank : rarity >= RareMoonstone ? 2 : 0;
        SetCardElement(card, rank, rank, isTier);
    }

    public void SetCardElement(BoxOpenCard card, int cardType, int displayCardType, bool isTier)
    {
        // Set before the early return, since a card with unchanged ranks may still differ in this.
        card.IsTier = isTier;
        if (card.CardType == cardType && card.DisplayCardType == displayCardType)
            return;

        // The old element joins the pool only after the new one is taken, so it cannot be handed
        // straight back when just the true rank changes.
        var (before, element) = (card.WithdrawCard(), TakeElement(displayCardType));
        (element.CardType, element.DisplayCardType) = (cardType, displayCardType);
        card.SetCardElement(element, cardType == displayCardType ? null : TreacheryOf(cardType));
        if (!before.Exists())
            return;

        before.Owner.SetParent(m_cardPoolTransform);
        m_cardElementPool.Add(before);
    }

    private static IEnumerator CoShowCard(BoxOpenCard card)
    {
        yield return Wait.Seconds(card.m_showDelay);
        card.m_cardTransform.Active = true;
    }

    private SceneObject? TreacheryOf(int cardType) => cardType switch
    {
        1 => m_treacheryEffect5,
        2 => m_treacheryEffect6,
        3 => m_treacheryEffectTier,
        _ => null,
    };

    private BoxOpenCardElement TakeElement(int displayCardType)
    {
        // Matches the look only; the caller overwrites the true rank.
        if (m_cardElementPool.Find(spare => spare.DisplayCardType == displayCardType) is var element && element.Exists())
        {
            m_cardElementPool.Remove(element);
            return element;
        }

        // The canvas follows the camera's present state, so a card made while a movie scene hides
        // the camera starts unseen too.
        element = GetBoxOpenCardElementProto(displayCardType).Owner.Copy(m_cardPoolTransform).Get<BoxOpenCardElement>()!;
        (element.m_canvas.View, element.m_canvas.Enabled) = (m_camera.View, m_camera.Owner.Active);
        return element;
    }
}
