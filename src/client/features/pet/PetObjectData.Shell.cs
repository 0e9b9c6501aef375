public partial class PetObjectData : LivingObjectData;
