public partial class InteractableObject : BObject;
