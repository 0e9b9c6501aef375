public partial class ControllableObjectController : BController;
