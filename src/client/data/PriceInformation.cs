namespace Brask.DataTypes;

public class PriceInformation
{
    public int Price { get; set; }
    public E_PRICE_TYPE PriceType { get; set; }

    /// <summary>Chooses, with the type, the currency's icon.</summary>
    public int PriceSubType { get; set; }
}
