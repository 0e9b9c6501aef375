public partial class EternalSanctumInformation
{
    public bool is_party_mode { get; set; }
    public bool give_up { get; set; }
}
