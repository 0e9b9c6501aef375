/// <summary>What a character wears.</summary>
public partial class Equipments
{
    public bool IsEquipped(InvenItemClient item) => false;
}
