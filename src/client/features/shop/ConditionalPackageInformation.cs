/// <summary>Shop packages offered on a condition: what was bought and what may be bought now.</summary>
public partial class ConditionalPackageInformation
{
    public void Clear() { }
}
