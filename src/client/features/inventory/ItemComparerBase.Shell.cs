public abstract partial class ItemComparerBase
{
    /// <summary>
    /// DESC and ASC are opposite signs; Complex stands apart from both.
    /// </summary>
    public enum OrderType
    {
        DESC = -1,
        ASC = 1,
        Complex = 99,
    }
}
