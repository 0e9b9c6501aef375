using Engine;

/// <summary>The currencies in the top bar.</summary>
public partial class UI_CurrencyCollection : Component
{
    public void Initialize() { }

    public void UpdateCurrencyOrder(IReadOnlyList<CurrencyType> types) { }
}
