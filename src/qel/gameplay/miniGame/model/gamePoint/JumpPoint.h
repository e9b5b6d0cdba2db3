// A row of "MiniJumpPoint".
class JumpPoint : public Object {
 public:
  explicit JumpPoint(const std::string& id) : _config(ConfigReader::requireRecordById("MiniJumpPoint", id)) {}

  const Value& getItems() const { return _config["Items"]; }

 private:
  Value _config;
};
