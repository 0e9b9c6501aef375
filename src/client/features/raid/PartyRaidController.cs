/// <summary>The course of a party raid.</summary>
public partial class PartyRaidController
{
    public FIELD_STATE FieldState { get; private set; }
}
