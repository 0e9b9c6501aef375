/// <summary>The inventories of the account's characters, and the bag as it is sorted and filtered on the screen.</summary>
public partial class InvenItemInformation;
