/// <summary>The events that run now.</summary>
public partial class InGameEventInformation
{
    /// <summary>In hundredths.</summary>
    public float GetDiscount(E_EVENT_TYPE type) => 0;

    public int GetDiscountValue(E_EVENT_TYPE type, int price) => price;
}
