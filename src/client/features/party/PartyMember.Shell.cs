public partial class PartyMember;
