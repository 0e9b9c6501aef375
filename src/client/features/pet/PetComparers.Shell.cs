public partial class PetComparer;

public partial class PetEquipItemComparer;
